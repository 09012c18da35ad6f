import { handover } from '@/core/screens/handover'
import type { LocationQueryRaw } from 'vue-router'
import { back, canGoBack } from '@/core/screens/back'
import { Failure } from '@/core/servers/http'
import { sameId } from '@/core/values/record'
import { router } from '@/core/screens/router'
import { storedText } from '@/core/phone/stored'
import type { BankCard } from './api'
import type { Binding } from './quickPay/api'

/**
 * How far an application to leave the platform has come: "1" its refund card is being chosen, "2" the cards were left
 * again, "3" it has just begun.
 */
export const rebackStatus = storedText('rebackStatus', 'login')

const useEditedCard = handover(() => ({ card: undefined as BankCard | undefined }))

/** The card that a form was opened for; once the page was loaded anew, it is found in its list. */
export async function editedCard(item: string | undefined, load: () => Promise<BankCard[]>): Promise<BankCard> {
  const { card } = useEditedCard()
  const found = card && sameId(card.id, item) ? card : (await load()).find(({ id }) => sameId(id, item))
  if (!found) throw new Failure({ message: '没有找到这张银行卡' })
  return found
}

/** Opens the form that changes a card; the address names the card and tells nothing else of it. */
export function editCard(form: string, card: BankCard, query: LocationQueryRaw = {}) {
  useEditedCard().card = card
  return router.push({ name: form, query: { item: card.id, ...query } })
}

/** What proves that a member may set their pay password anew; it goes with the screen that asks for the new one. */
export const usePasswordReset = handover(() => ({ phone: '', code: '', /** another code is to be sent at once */ wantsCode: false }))

/** A card whose binding only lacks the pay password. */
export const usePendingBinding = handover(() => ({ binding: {} as Partial<Binding> }))

/** Goes back to the screen that opened this one, or to the one it belongs to where none did. */
export const returnTo = (name: string, query?: LocationQueryRaw) => (canGoBack() ? back() : router.replace({ name, query }))
