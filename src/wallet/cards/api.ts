import { $http, tryAgain } from '@/core/servers/http'
import { id, record, sameId, text, type Id } from '@/core/values/record'
import { cardList } from '../api'
import { orDone } from '@/core/servers/orDone'
import { hasQuickPay, type CardBank } from './cards'

/** Who the bank knows the member as; a text is "" where it doesn't. */
export type Holder = ReturnType<typeof toHolder>
const toHolder = record({
  realName: text, idNo: text,
  /** "01" for an identity card */
  idType: text,
  phone: text,
})
export const fetchHolder = async () => toHolder((await $http.get<Holder | null>('/api/bank/getUserInfo')).data ?? ({} as Holder))

const toBank = record<CardBank>({ bankName: text, bankCardType: text, bankId: id, bankLogo: text, idType: text })

export const fetchBank = async (cardNumber: string) =>
  toBank((await $http.get<CardBank | null>('/api/bank/getCardInfo', { params: { acctNo: cardNumber } })).data ?? ({} as CardBank))

/** Reads a card's number from its photo, given as data address. */
export async function readPhoto(photo: string) {
  const img = photo.slice(photo.lastIndexOf(',') + 1)
  const { data } = await $http.post<{ bankNo?: string } | null>('/api/bank/scan', { img }, { form: true, unanswered: tryAgain })
  return text(data?.bankNo)
}

interface NewCard {
  payerAcctName: string
  payerAcctNo: string
  bankCardType: string
  bankId: Id
  accountBank: string
  defaultReceiveFlag: '0' | '1'
}
const addCardAt = (path: string) => ({ defaultReceiveFlag, ...card }: NewCard) =>
  $http.post(path, { ...card, accountBankNo: '', defaultReceiveFlag })
export const addPersonalCard = addCardAt('/api/bank/bindPersonalCard')
/** for what the balance wallet pays out */
export const addWalletCard = addCardAt('/api/bank/yst/applyBindCard')

interface ChangedCard {
  id: Id
  payerAcctName: string
  payerAcctNo: string
  accountBank: string
  defaultReceiveFlag: '0' | '1'
}
export const changeCard = ({ defaultReceiveFlag, ...card }: ChangedCard) =>
  orDone(() => $http.post('/api/bank/accountBank', { ...card, accountBankNo: '', defaultReceiveFlag }, { unanswered: tryAgain }))

/** Takes a card away. One with quick pay asks for the pay password; a wrong one is refused with "E010". */
export const removeCard = (cardId: Id, pass?: string) =>
  orDone(() => $http.post('/api/bank/unbindAcct', { id: cardId, pass }, { unanswered: tryAgain }), async () => {
    const card = (await cardList()).find((one) => sameId(one.id, cardId))
    return !card || (pass !== undefined && !hasQuickPay(card))
  })
