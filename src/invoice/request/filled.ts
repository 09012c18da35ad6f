import { computed } from 'vue'
import type { LocationQueryRaw } from 'vue-router'
import { stored } from '@/core/phone/stored'
import { handover } from '@/core/screens/handover'
import { router } from '@/core/screens/router'
import type { BillType, InvoiceOrderRow } from '../api'
import { noEntries, withoutAccounts, type Entries } from './entry'

type Forms = Record<string, Entries | undefined>
const kept = stored<Forms>('invoices', 'draft')
/** the same with account numbers, which don't lie on the phone */
const held = handover(() => ({ forms: undefined as Forms | undefined }))

/**
 * All that is filled in for an invoice, on the form and on the page of its further details, until it is sent: `undefined` forgets
 * it. `of`: the refused one in whose place it is asked for; new ones go on from what the last left unsent.
 */
export function filledIn(of = '') {
  const hand = held()
  hand.forms ??= kept.get() ?? {}
  const entries = computed({
    get: () => hand.forms?.[of] ?? noEntries(),
    set(entries: Entries | undefined) {
      hand.forms = { ...hand.forms, [of]: entries }
      kept.set(Object.fromEntries(Object.entries(hand.forms).map(([key, one]) => [key, one && withoutAccounts(one)])))
    },
  })
  return Object.assign(entries, {
    /** What the next one begins with. The page that is loaded anew goes by what was filled in last, which may be on its way. */
    begin: (entries?: Entries) => void (hand.forms = { ...hand.forms, [of]: entries }),
    /** since the last one was sent */
    isBegun: () => hand.forms?.[of] !== undefined,
  })
}

/** Opens the form for these orders, where they were chosen one by one; its `query` says how else. */
export function openForm(query: LocationQueryRaw, orders: InvoiceOrderRow[], kind: BillType = 1, of = '') {
  const filled = filledIn(of)
  filled.value = { ...filled.value, kind }
  return router.push({ name: 'writeBillInfo', query, state: { given: { orders: JSON.stringify(orders), of } } })
}
