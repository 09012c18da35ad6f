import type { Query } from '@/core/servers/http'
import { list, record, text } from '@/core/values/record'
import { askRecords } from '../api'

/** One goods line that a customer bought; amounts are shown as they come. */
export type StatementLine = ReturnType<typeof toLine>
const toLine = record({
  orderNo: text, commitTime: text,
  /** in words */
  orderStatus: text,
  goodsImageUrl: text, goodsName: text, retailPrice: text, goodsAmountCost: text, goodsAmountReceivable: text,
  goodsAmountShipping: text, goodsPieces: text, receiverName: text, receiverPhone: text,
})
export async function listLines(query: Query) {
  const found = await askRecords<{ count: string; list: StatementLine[] }>('consumerDetails', query)
  return { count: text(found?.count), rows: list(found?.list, toLine) }
}
