import { $http } from '@/core/servers/http'
import { count, id, list, record, text, type Id } from '@/core/values/record'

/** A line of goods to be invoiced. Numbers stay as they are typed. */
export type GoodsLine = ReturnType<typeof toLine>
const toLine = record({
  /** "" where the goods stand in no list and only have a name */
  goodsId: id,
  goodsName: text, goodsPieces: text, goodsPrice: text,
})

/** What is sent. */
export interface RequestBody {
  id: Id
  invoiceCompany: string
  invoiceTaxnum: string
  invoiceAddress: string
  invoicePhone: string
  bankName: string
  bankAccount: string
  receiverAddress: string
  receiverName: string
  receiverPhone: string
  goods: GoodsLine[]
}
export interface InvoiceRequest extends RequestBody {
  /** 1: it may be sent */
  commitFlag: number
  invoiceStatus: string
  pdfUrl: string
}
const toRequest = record<InvoiceRequest>({
  id, invoiceCompany: text, invoiceTaxnum: text, invoiceAddress: text, invoicePhone: text, bankName: text,
  bankAccount: (value) => text(value).replace(/[\r\n]/g, ''),
  receiverAddress: text, receiverName: text, receiverPhone: text, goods: (value) => list<GoodsLine, GoodsLine>(value, toLine),
  commitFlag: count, invoiceStatus: text, pdfUrl: text,
})

export const fetchRequest = async (requestId?: string) =>
  toRequest((await $http.get<InvoiceRequest>('/api/invoice/get', { params: { id: requestId } })).data)

export interface ListedGoods {
  id: Id
  goodsName: string
  goodsPrice: string
}
export const listGoods = async () =>
  list((await $http.get<ListedGoods[] | null>('/api/invoice/goodslist')).data, record<ListedGoods>({ id, goodsName: text, goodsPrice: text }))

export const sendRequest = async (body: RequestBody) => (await $http.post('/api/invoice/apply', body)).message
