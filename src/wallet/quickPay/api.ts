import { tellChange } from '@/core/screens/changes'
import { $http, tryAgain } from '@/core/servers/http'
import { flag, id, text, type Id } from '@/core/values/record'
import { useSettling } from '@/core/servers/settling'
import { signAgreement } from '@/legal'
import { cardList } from '../api'
import { hasQuickPay, outlineOf } from '../cards/cards'

export const hasPayPassword = async () => flag((await $http.get<boolean>('/api/bank/passStatus')).data)

/** Whose card it is, as the bank knows them. */
export interface Payer {
  payerAcctName: string
  payerAcctNo: string
  payerCertType: string
  payerCertNo: string
  payerPhone: string
  bankCardType: string
  defaultReceiveFlag: '0' | '1'
}

/** What the bank's code was sent for: it opens quick pay on this card alone. */
export interface CodeSent {
  txnNo: string
  /** "" for a card that the server doesn't know yet */
  id: Id
}

/** The bank sends a code to the phone that it knows. */
export async function sendBindingCode(payer: Payer): Promise<CodeSent> {
  const { data } = await $http.post<Partial<CodeSent> | null>('/api/bank/readyBindCard', payer, { unanswered: tryAgain })
  return { txnNo: text(data?.txnNo), id: id(data?.id) }
}

export interface Binding extends Payer, CodeSent {
  aurhMsg: string
  bankId: Id
}

/** Opens quick pay on a card, once, with the pay password where the member has none yet. */
export function useBinding() {
  const settle = useSettling('quickPay', {
    word: '绑定',
    keeps: ({ payerAcctNo = '' }: Partial<Payer>) => ({ card: outlineOf(payerAcctNo) }),
    isDone: async ({ card }) => (await cardList()).some((one) => hasQuickPay(one) && outlineOf(one.bankNo) === card),
  })
  // each code has a number of its own, and the card gets one by it
  return async ({ aurhMsg, txnNo, id: cardId, ...payer }: Partial<Binding>, pass: string) => {
    await settle(payer, (sent) => $http.post('/api/bank/bindCard', { ...sent, aurhMsg, txnNo, id: cardId, pass }))
    tellChange('bankCard')
  }
}

/** The bank's own agreement comes first. */
export const acceptQuickPay = () => signAgreement(8)
