import { tellChange } from '@/core/screens/changes'
import { $tool } from '@/core/screens/tool'
import { useSettling } from '@/core/servers/settling'
import { text } from '@/core/values/record'
import { allInvoiced, applyToVoid, fetchInvoice, type InvoiceRecord } from '../api'
import { openForm } from '../request/filled'

type Filed = Pick<InvoiceRecord, 'id' | 'billType'>

/** The issued invoice's own file; "" where there is none, as on paper. */
export const fileOf = ({ billStatus, billPdf, billUrl }: InvoiceRecord) => (billStatus === 3 ? billPdf || billUrl : '')
/** It can be asked for again, over the same orders. */
export const isRefused = ({ billStatus, refuseReason }: InvoiceRecord) => billStatus === 8 && refuseReason !== ''

/** Asks, then applies for an issued invoice to be made void. True where that has arrived. */
export async function makeVoid({ id, billType }: Filed): Promise<boolean> {
  if (!(await $tool.showConfirm(`您确定要申请作废发票吗${billType === 2 ? '？' : '?'}`))) return false
  const settle = useSettling(`void invoice ${id}`, { word: '申请', isDone: async () => (await fetchInvoice(text(id))).billStatus !== 3 })
  try {
    await settle(null, () => $tool.loading('提交中', applyToVoid(id)))
    $tool.showMessage('申请成功')
    return true
  } catch (error) {
    $tool.showFailure(error)
    return false
  } finally {
    tellChange('invoice', id)
  }
}

/** Opens the form with the orders of a refused invoice. */
export async function applyAgain({ id, billType }: Filed) {
  await openForm({ edit: 'true', amountType: 1, ...(billType === 1 && { billId: id }) }, await allInvoiced(text(id)), billType, text(id))
}
