import { minus } from '@/core/values/money'
import { sameId, text } from '@/core/values/record'
import { isSince } from '@/core/values/time'
import { allInvoiced, listInvoices, type Application, type InvoiceRecord } from '../api'
import { isOver } from '../status'

const pageSize = 20
/** a list that never ends is no reason to ask forever */
const mostPages = 50

/**
 * The applications among which one filed since that moment would be. They are listed the newest first as a rule; where a page
 * shows that they aren't, or doesn't say when they were filed, the next one is read, too.
 */
export async function filedSince(at: number, list: (page: { number: number }) => Promise<InvoiceRecord[]> = listInvoices) {
  const all: InvoiceRecord[] = []
  for (let number = 1; number <= mostPages; number++) {
    const page = await list({ number })
    all.push(...page)
    const times = page.map(({ applyTime }) => applyTime)
    const isNewestFirst = times.every((time, i) => time !== '' && (i === 0 || time <= times[i - 1]!))
    if (page.length < pageSize || (isNewestFirst && !isSince(times.at(-1), at))) break
  }
  return all
}

/** Whether the server has an application that was sent at that moment. `orderNo`: one of its orders, where they were named. */
export async function hasArrived({ billType, taxamt, companyName, orderNo }: Pick<Application, 'billType' | 'taxamt' | 'companyName'> & { orderNo: string }, at: number) {
  const alike = (await filedSince(at)).filter((one) =>
    one.billType === billType && !isOver(one.billStatus) && (!one.applyTime || isSince(one.applyTime, at)) &&
    (!one.companyName || one.companyName === companyName) && Math.abs(minus(one.taxamt, taxamt)) < 0.01)
  // those of other orders may come to as much
  const covered = orderNo ? (await Promise.all(alike.map(({ id }) => allInvoiced(text(id))))).flat() : []
  return orderNo ? covered.some((one) => sameId(one.orderNo, orderNo)) : alike.length > 0
}
