import { $http } from '@/core/http'
import { count, flag, id, list, record, text, type Id } from '@/core/record'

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

/** What the server says about a saving, such as how many members saved less. */
export const fetchDiscountRank = async (discount: string) =>
  text((await $http.get('/api/order/discountRank', { params: { discount } })).message)
