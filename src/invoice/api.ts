import { $http, tryAgain } from '@/core/servers/http'
import { forForm } from '@/core/values/asItCame'
import { count, flag, id, list, number, record, text, total, type Id } from '@/core/values/record'
import { bare } from '@/core/values/text'
import type { Page } from '@/ui/list/list'

/** 1 electronic, sent by e-mail; 2 on paper for companies that deduct its tax, sent by courier */
export type BillType = 1 | 2
export const billNames: Record<BillType, string> = { 1: '电子普通发票', 2: '增值税专用发票' }
const billType = (value: unknown) => number(value) as BillType

/** One order as an invoice covers it. */
export type InvoiceOrderRow = ReturnType<typeof toOrderRow>
const flagged = (value: unknown) => !['', '0', 'false'].includes(text(value))
const toOrderRow = forForm(record({
  orderNo: text, commitName: text, sendTime: text, goodsImageUrl: text, goodsName: text,
  /** without tax it can't stand on an invoice of kind 2 */
  hasTax: flag,
  /** set while a case is open, which may still lower the amount */
  afterSaleStatus: (value) => (flagged(value) ? id(value) : ''),
  totalAmount: total, refundAmount: total, goodsPieces: count,
  /** yuan to be invoiced; may have more than two decimals */
  taxamt: total,
  receiverName: text, receiverPhone: text,
}))

const companyFields = { companyName: text, companyTaxNo: text, companyAddress: text, companyMobile: text, bankName: text, bankAccount: text }
/** A company as the tax office knows it. */
export type Company = Record<keyof typeof companyFields, string>

/** Whom an earlier invoice was made out to. */
export type CompanyTitle = ReturnType<typeof toTitle>
const toTitle = record({
  ...companyFields, receiveEmail: (value: unknown) => bare(text(value)), receiveMobile: (value: unknown) => bare(text(value)),
  /** "1" company, "2" person; "" where nobody has said */
  companyTitleType: text,
})

/** An application for an invoice. */
export type InvoiceRecord = ReturnType<typeof toInvoice>
const toInvoice = record({
  ...companyFields, id, billType, billStatus: count, applyTime: text, taxamt: total, orderNum: count, refuseReason: text,
  /** the issued invoice's file */
  billPdf: text, billUrl: text,
  receiveEmail: text, receiveMobile: text, receiveName: text, receiveAddress: text, receiveAddressDetail: text, entRemarks: text,
})

/** What entitles a company to invoices of kind 2. */
export type VatQualification = ReturnType<typeof toQualification>
const toQualification = record({
  ...companyFields, id, businessLicense: text, taxpayerCertificate: text,
  /** 1 pending, 2 approved, 3 rejected */
  auditStatus: count,
  /** why it was rejected */
  remarks: text,
  /** where its invoices go; all four are set, or none counts */
  receiveName: text, receiveMobile: text, receiveAddress: text, receiveAddressDetail: text,
  provinceCode: text, cityCode: text, areaCode: text,
})

/** The member's own; nothing while none was filed. */
export async function fetchQualification() {
  const { data } = await $http.get<VatQualification | null>('/api/bill/qualificationInfo')
  return data ? toQualification(data) : undefined
}

/** What narrows the orders down, as the server reads it. */
export interface OrderQuery {
  keyWord: string
  dateFrom: string
  dateTo: string
  commitIds: string
  goodsIds: string
  goodsNames: string
  hasTax: boolean | ''
  /** no submitter, goods or tax was chosen since the dates were set */
  initStatus: boolean
}

export const listInvoiceable = async ({ number: pageNo }: Page<InvoiceOrderRow>, query: OrderQuery) =>
  list((await $http.get<InvoiceOrderRow[] | null>('/api/bill/orderList', { params: { ...query, pageNo } })).data, toOrderRow)

/** The orders of one application. */
export const listInvoiced = (billId?: string) => async ({ number: pageNo }: Page<InvoiceOrderRow>) =>
  list((await $http.get<InvoiceOrderRow[] | null>('/api/bill/orderList', { params: { billId, pageNo } })).data, toOrderRow)
/** As they came: they are sent back, not shown. */
export const allInvoiced = async (billId?: string) =>
  list((await $http.get<InvoiceOrderRow[] | null>('api/bill/orderAllList', { params: { billId } })).data)

export type Submitter = ReturnType<typeof toSubmitter>
const toSubmitter = record({ commitId: id, commitName: text })
export type GoodsChoice = ReturnType<typeof toGoodsChoice>
const toGoodsChoice = record({ goodsId: id, goodsName: text })
/** Whose orders and which goods the filters offer. */
export async function fetchChoices(query: OrderQuery) {
  const { data } = await $http.get<{ commitPeoples: Submitter[] | null; goods: GoodsChoice[] | null } | null>('/api/bill/getTodoNote', { params: { ...query, pageNo: 1 } })
  return {
    commitPeoples: list(data?.commitPeoples, toSubmitter),
    goods: list(data?.goods, toGoodsChoice),
  }
}

/** What all orders found come to. */
export type Totals = ReturnType<typeof toTotals>
const toTotals = record({ orders: count, totalPieces: count, totalAmount: count })
export const fetchTotals = async (query: OrderQuery) =>
  toTotals((await $http.post<Totals>('/api/bill/getOrderNumAndAmount', { ...query, pageNo: 1 }, { unanswered: tryAgain })).data)

/** Whom invoices were made out to: those with this name, or the latest, or the one of an application. */
export const findTitles = async (companyName: string, billId?: string) =>
  list((await $http.get<CompanyTitle[] | null>('/api/bill/getCompany', { params: { companyName, billId } })).data, toTitle)

/** The orders that an application covers: named one by one, or all that a query finds but for a few. */
export interface Selection {
  amountType: number
  /** 2: all that the query finds, without `orderNos` */
  selectedAll: 2 | ''
  orderNos: string
  orderList: InvoiceOrderRow[]
  keyword: string
  dateFrom: string
  dateTo: string
  commitIds: string
  goodsIds: string
  goodsNames: string
  hasTax: boolean | ''
}

export interface Application extends Selection, Company {
  billType: BillType
  companyTitleType: string
  entRemarks: string
  taxamt: number | ''
  receiveEmail: string
  receiveMobile: string
  receiveName: string
  province: string
  city: string
  area: string
  provinceCode: string
  cityCode: string
  areaCode: string
  receiveAddress: string
  receiveAddressDetail: string
  /** code of the region where the address ends; only on paper */
  value?: string
  qualificationId?: Id
  peopleId?: number
  nickName?: string
}

/** What an invoice would come to, and whether cases may still change that. */
export async function fetchAmount(application: Application) {
  const { data } = await $http.post<{ totalAmount: unknown; afterSaleStatus: unknown }>('api/bill/applyBillGetAmount', application, { unanswered: tryAgain })
  return { totalAmount: count(data.totalAmount), afterSaleStatus: flagged(data.afterSaleStatus) }
}

export const apply = (application: Application) => $http.post('api/bill/save', application)
export const applyToVoid = (id: Id) => $http.post('/api/bill/save', { id, amountType: 2 })

export const listInvoices = async ({ number: pageNo }: Pick<Page<InvoiceRecord>, 'number'>) =>
  list((await $http.get<InvoiceRecord[] | null>('api/bill/list', { params: { pageNo } })).data, toInvoice)
/** The same with what can be done about each: some servers tell a file, or why one was refused, of a single invoice only. */
export const listInvoicesInFull = async (page: Pick<Page<InvoiceRecord>, 'number'>) => {
  const isBrief = ({ billStatus, billType, refuseReason, billPdf, billUrl }: InvoiceRecord) => (billStatus === 8 ? !refuseReason : billStatus === 3 && billType === 1 && !billPdf && !billUrl)
  return Promise.all((await listInvoices(page)).map(async (one) => (isBrief(one) ? { ...one, ...(await fetchInvoice(text(one.id)).catch(() => one)) } : one)))
}
export const fetchInvoice = async (billId?: string) =>
  toInvoice((await $http.get<InvoiceRecord>('/api/bill/get', { params: { id: billId } })).data)
