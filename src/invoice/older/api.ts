import { $http, tryAgain } from '@/core/servers/http'
import { count, id, list, record, text } from '@/core/values/record'

/** A line of goods to be invoiced. Numbers stay as they are typed. */
export type GoodsLine = ReturnType<typeof toLine>
const toLine = record({
  /** "" where the goods stand in no list and only have a name */
  goodsId: id,
  goodsName: text, goodsPieces: text, goodsPrice: text,
})

export type InvoiceRequest = ReturnType<typeof toRequest>
const toRequest = record({
  id, invoiceCompany: text, invoiceTaxnum: text, invoiceAddress: text, invoicePhone: text, bankName: text,
  bankAccount: (value: unknown) => text(value).replace(/[\r\n]/g, ''),
  receiverAddress: text, receiverName: text, receiverPhone: text, goods: (lines: GoodsLine[]) => list(lines, toLine),
  /** 1: it may be sent */
  commitFlag: count,
  invoiceStatus: text, pdfUrl: text,
})
/** What is sent. */
export type RequestBody = Omit<InvoiceRequest, 'commitFlag' | 'invoiceStatus' | 'pdfUrl'>

export const fetchRequest = async (requestId?: string) =>
  toRequest((await $http.get<InvoiceRequest>('/api/invoice/get', { params: { id: requestId } })).data)

export type ListedGoods = ReturnType<typeof toListedGoods>
const toListedGoods = record({ id, goodsName: text, goodsPrice: text })
export const listGoods = async () => list((await $http.get<ListedGoods[] | null>('/api/invoice/goodslist')).data, toListedGoods)

/** However often it is sent, it is the one request of this id. */
export const sendRequest = async (body: RequestBody) => (await $http.post('/api/invoice/apply', body, { unanswered: tryAgain })).message
