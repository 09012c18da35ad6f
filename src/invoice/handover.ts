import type { LocationQueryRaw } from 'vue-router'
import { handover } from '@/core/screens/handover'
import { router } from '@/core/screens/router'
import type { BillType, InvoiceOrderRow } from './api'
import type { Details, Entries } from './request/entry'

/** What the invoice screens tell each other. */
export const useInvoiceHandover = handover(() => ({
  /** what was typed into a form that wasn't sent; the next one goes on from there */
  unsent: undefined as Entries | undefined,
  /** the company's further details with the remark, on their way from the form and back */
  moreInfo: undefined as Details | undefined,
  /** of the form, for the page that sums it up */
  billTotalMoney: '' as number | '',
}))

/** Opens the form for these orders, where they were chosen one by one; its `query` says how else. */
export const openForm = (query: LocationQueryRaw, orders: InvoiceOrderRow[], type: BillType = 1) =>
  router.push({ name: 'writeBillInfo', query, state: { given: { orders: JSON.stringify(orders), type: String(type) } } })
