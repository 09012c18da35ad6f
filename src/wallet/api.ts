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

export const cardList = async () => list((await $http.get<BankCard[] | null>('/api/bank/cardList')).data, toCard)

/** What the server says about a saving, such as how many members saved less. */
export const fetchDiscountRank = async (discount: string) =>
  text((await $http.get('/api/order/discountRank', { params: { discount } })).message)
