import { $http } from '@/core/http'
import { id, list, record, text } from '@/core/record'

/** A bank card of the member. */
export interface BankCard {
  id: number | string
  bankName?: string
  /** the whole card number */
  bankNo: string
  accountName?: string
  accountBank?: string
  accountBankNo?: string
  /** 储蓄卡, 信用卡 … */
  bankCardType?: string
  bankLogo?: string
  /** face of a card with quick pay */
  bankColor?: string
  /** 1: quick pay is open on it */
  bindStatus?: number | string
  /** 1: receives what is paid out */
  defaultReceiveFlag?: number | string
}

export const toBankCard = record<BankCard>({
  id, bankName: text, bankNo: text, accountName: text, accountBank: text, accountBankNo: text,
  bankCardType: text, bankLogo: text, bankColor: text, bindStatus: text, defaultReceiveFlag: text,
})

export const cardList = async () => list((await $http.get<BankCard[] | null>('/api/bank/cardList')).data, toBankCard)

export const hasQuickPay = ({ bindStatus }: BankCard) => Number(bindStatus) === 1
export const lastDigits = ({ bankNo }: BankCard) => bankNo.slice(-4)
/** Bank and last digits, such as "招商银行(8836)". */
export const cardLabel = (card: BankCard) => `${card.bankName ?? ''}(${lastDigits(card)})`
