import type { BankCard } from '../api'

export const hasQuickPay = ({ bindStatus }: BankCard) => bindStatus === 1
export const lastDigits = ({ bankNo }: BankCard) => bankNo.slice(-4)
/** Bank and last digits, such as "招商银行(8836)". */
export const cardLabel = (card: BankCard) => `${card.bankName}(${lastDigits(card)})`
