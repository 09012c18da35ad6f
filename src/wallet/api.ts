import { $http } from '@/core/servers/http'
import { count, flag, id, list, record, text } from '@/core/values/record'

/** A bank card of the member; a text is "" where the server has none. */
export type BankCard = ReturnType<typeof toCard>
export const toCard = record({
  id, bankName: text,
  /** the whole card number */
  bankNo: text,
  accountName: text, accountBank: text, accountBankNo: text,
  /** 储蓄卡, 信用卡 … */
  bankCardType: text,
  bankLogo: text,
  /** face of a card with quick pay */
  bankColor: text,
  /** 1: quick pay is open on it */
  bindStatus: count,
  /** receives what is paid out */
  defaultReceiveFlag: flag,
})

const cardsAt = async (path: string) => list((await $http.get<BankCard[] | null>(path)).data, toCard)
/** all of the member's cards */
export const cardList = () => cardsAt('/api/bank/cardList')
/** those that the balance wallet can be opened with */
export const personalCards = () => cardsAt('/api/bank/personal/cardList')
/** those that the balance wallet pays out to */
export const walletCards = () => cardsAt('/api/bank/yst/cardList')

/** The card that receives what is paid out, if the member has named one. */
export async function defaultCard() {
  const { data } = await $http.get<BankCard | null>('/api/bank/defaultAcc', { params: { receive: 1 } })
  return data?.bankNo ? toCard(data) : undefined
}

/** What the server says about a saving, such as how many members saved less. */
export const fetchDiscountRank = async (discount: string) =>
  text((await $http.get('/api/order/discountRank', { params: { discount } })).message)

/** Who the balance wallet belongs to; a text is "" where the server has none. */
export type WalletHolder = ReturnType<typeof toWalletHolder>
const toWalletHolder = record({
  realName: text,
  /** kind of identity document, see `paperName`; 0 while none is on file */
  idType: count,
  idNo: text,
  /** that the wallet sends its codes to */
  phone: text,
  cardNo: text,
})
export const fetchWalletHolder = async () => toWalletHolder((await $http.get<WalletHolder | null>('/api/user/userInfo')).data ?? ({} as WalletHolder))

/** Yuan in the balance wallet, and the phone that its codes go to. */
export type Balance = ReturnType<typeof toBalance>
const toBalance = record({ allAmount: count, freezenAmount: count, phone: text })
export const fetchBalance = async () => toBalance((await $http.get<Balance | null>('/api/yst/queryBalance')).data ?? ({} as Balance))
