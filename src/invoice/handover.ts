import { handover } from '@/core/screens/handover'
import type { BillType, InvoiceOrderRow } from './api'
import type { Details, Entries } from './request/entry'

/** What the invoice screens tell each other. The query of the form says how its orders were chosen. */
export const useInvoiceHandover = handover(() => ({
  /** the kind with which the form opens */
  type: 1 as BillType,
  /** the orders, where they were chosen one by one */
  saveBillGoodsList: [] as InvoiceOrderRow[],
  /** what was typed into a form that wasn't sent; the next one goes on from there */
  unsent: undefined as Entries | undefined,
  /** the company's further details with the remark, on their way from the form and back */
  moreInfo: undefined as Details | undefined,
  /** of the form, for the page that sums it up */
  billTotalMoney: '' as number | '',
}))
