import type { Id } from '@/core/values/record'
import type { BankCard } from '../api'

export const hasQuickPay = ({ bindStatus }: BankCard) => bindStatus === 1
export const lastDigits = ({ bankNo }: BankCard) => bankNo.slice(-4)
/** Some cards only have a bank for payouts. */
export const bankNameOf = ({ bankName, accountBank }: Pick<BankCard, 'bankName' | 'accountBank'>) => bankName || accountBank
/** Bank and last digits, such as "招商银行(8836)". */
export const cardLabel = (card: BankCard) => `${bankNameOf(card)}(${lastDigits(card)})`

/** What is known of a card by its number. */
export interface CardBank {
  bankName: string
  bankCardType: string
  bankId: Id
  bankLogo: string
  /** kind of paper that the bank wants of its holder */
  idType: string
}

/** A card number as it is typed. Its bank belongs to this number alone: another one has none until it was looked up. */
export interface CardEntry {
  number: string
  bank?: CardBank
}

/** What a card's form begins with. */
export interface CardStart {
  name: string
  nameIsFixed: boolean
  /** the number of a card that is there already */
  own?: CardEntry
  numberIsFixed: boolean
  /** receives what is paid out */
  receives: boolean
}

/** A card as its form was filled in. */
export interface FilledCard {
  payerAcctName: string
  payerAcctNo: string
  /** of this very number */
  bank: CardBank
  defaultReceiveFlag: '0' | '1'
}


/** Enough of a card's number to know it again, and no more. */
export const outlineOf = (number: string) => `${number.slice(0, 6)}*${number.slice(-4)}`

/** What a card's number may be typed with; phones and other apps fill in full-width digits and hyphens. */
export const typedNumber = (number: string) => number.normalize('NFKC').replace(/[^\d\s]/g, '')

/** Whether a card's number is typed to its end: the last digit confirms the others. */
export function isWhole(number: string) {
  const sum = [...number].reverse().reduce((sum, digit, place) => {
    const worth = Number(digit) * (place % 2 ? 2 : 1)
    return sum + (worth > 9 ? worth - 9 : worth)
  }, 0)
  return number.length >= 16 && sum % 10 === 0
}

/** The name of a bank and its branch in one word. */
export const plainBankName = (name: string) => name.replace(/[ |\-,()（），]/g, '')
