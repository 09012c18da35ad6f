import { defineStore } from 'pinia'
import { canGoBack, back } from '@/core/back'
import { router } from '@/core/router'
import { storedText } from '@/core/stored'
import type { LocationQueryRaw } from 'vue-router'
import type { BankCard } from './api'

/** The card picked last, for the screen that asked for one: the application to leave, the wallet's opening, a withdrawal. */
export const useSelectCard = defineStore('selectCard', { state: () => ({ card: undefined as BankCard | undefined }) })

/**
 * How far an application to leave the platform has come: "1" its refund card is being chosen, "2" the cards were left
 * again, "3" it has just begun.
 */
export const rebackStatus = storedText('rebackStatus', 'login')

const useEditedCard = defineStore('editedCard', { state: () => ({ card: undefined as BankCard | undefined }) })
/** The card handed to a form, unless the page was loaded anew since. */
export const editedCard = () => useEditedCard().card

/** Opens the form that changes a card; the address names the card and tells nothing else of it. */
export function editCard(form: string, card: BankCard, query: LocationQueryRaw = {}) {
  useEditedCard().card = card
  return router.push({ name: form, query: { item: card.id, ...query } })
}

/** Goes back to the screen that opened this one, or to the one it belongs to where none did. */
export const returnTo = (name: string, query?: LocationQueryRaw) => (canGoBack() ? back() : router.replace({ name, query }))
