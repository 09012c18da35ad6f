import { $http } from '@/core/servers/http'
import { count, flag, id, list, record, text, type Id } from '@/core/values/record'

/** A bank card of the member; a text is "" where the server has none. */
export interface BankCard {
  id: Id
  bankName: string
  /** the whole card number */
  bankNo: string
  accountName: string
  accountBank: string
  accountBankNo: string
  /** 储蓄卡, 信用卡 … */
  bankCardType: string
  bankLogo: string
  /** face of a card with quick pay */
  bankColor: string
  /** 1: quick pay is open on it */
  bindStatus: number
  /** receives what is paid out */
  defaultReceiveFlag: boolean
}
export const toCard = record<BankCard>({
  id, bankName: text, bankNo: text, accountName: text, accountBank: text, accountBankNo: text, bankCardType: text,
  bankLogo: text, bankColor: text, bindStatus: count, defaultReceiveFlag: flag,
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
export interface WalletHolder {
  realName: string
  /** kind of identity document, see `paperName`; 0 while none is on file */
  idType: number
  idNo: string
  /** that the wallet sends its codes to */
  phone: string
  cardNo: string
}
const toWalletHolder = record<WalletHolder>({ realName: text, idType: count, idNo: text, phone: text, cardNo: text })
export const fetchWalletHolder = async () => toWalletHolder((await $http.get<WalletHolder | null>('/api/user/userInfo')).data ?? ({} as WalletHolder))

/** Yuan in the balance wallet, and the phone that its codes go to. */
export interface Balance {
  allAmount: number
  freezenAmount: number
  phone: string
}
const toBalance = record<Balance>({ allAmount: count, freezenAmount: count, phone: text })
export const fetchBalance = async () => toBalance((await $http.get<Balance | null>('/api/yst/queryBalance')).data ?? ({} as Balance))
