import type { Application, InvoiceOrderRow, InvoiceRecord, Totals } from '../../src/invoice/api'
import type { QualificationForm } from '../../src/invoice/qualification/api'
import type { RequestBody } from '../../src/invoice/older/api'
import type { Sent } from '../../src/core/values/record'
import { stamp } from '../world/calendar'
import { goods } from '../world/goods'
import { invoiceable, invoiceLine, invoiceRequest, invoiceRequests, invoices, register, type LineFilter, type Title } from '../world/invoices'
import { orders } from '../world/orders'
import { people } from '../world/people'
import { page, Refusal, said, type Answer, type Answers, type Ask } from './answer'

type Row = ReturnType<typeof invoiceLine>
const sumOf = (rows: Row[]) => Number(rows.reduce((sum, one) => sum + one.taxamt, 0).toFixed(6))

/** The orders that an application names, as long as they can be invoiced. */
function chosenLines({ world, peopleId }: Ask, { selectedAll, orderNos, orderList, keyword: keyWord, ...filter }: Application): Row[] {
  const open = invoiceable(world, peopleId, selectedAll === 2 ? { ...filter, keyWord } : {})
  const left = orderNos.split(',')
  const named = new Set(orderList.map(({ orderNo }) => orderNo))
  const chosen = open.filter(({ orderNo }) => (selectedAll === 2 ? !left.includes(orderNo) : named.has(orderNo)))
  if (selectedAll !== 2 && chosen.length < named.size) throw new Refusal('E001', '部分订单已开票或不在开票时间内，请重新选择')
  return chosen.map((one) => invoiceLine(world, one))
}
/** What has no tax can't stand on an invoice that names it. */
const invoiced = (ask: Ask, application: Application) =>
  chosenLines(ask, application).filter((one) => application.billType === 1 || one.hasTax)

function file(ask: Ask) {
  const { world, peopleId } = ask
  const body = ask.body as Application
  const rows = invoiced(ask, body)
  if (!rows.length) throw new Refusal('E001', '当前无可开票订单')
  const taxamt = sumOf(rows)
  if (taxamt !== Number(body.taxamt)) throw new Refusal('E001', '开票金额有变化，请重新确认')
  if (body.billType === 2 && invoices(world).qualificationOf(peopleId)?.auditStatus !== 2) throw new Refusal('E001', '增票资质未通过审核')
  const { billType, companyTitleType, companyName, companyTaxNo, companyAddress, companyMobile, bankName, bankAccount, entRemarks } = body
  const { receiveEmail, receiveMobile, receiveName, receiveAddress, receiveAddressDetail } = body
  invoices(world).add({
    peopleId, billType, billStatus: 1, applyTime: stamp(world.now()), taxamt, orderNos: rows.map(({ orderNo }) => orderNo),
    companyTitleType, companyName, companyTaxNo, companyAddress, companyMobile, bankName, bankAccount, entRemarks,
    receiveEmail, receiveMobile, receiveName, receiveAddress, receiveAddressDetail,
  })
}

const save: Answer = (ask) => {
  const { id, amountType } = ask.body as { id?: number; amountType: number }
  if (amountType !== 2) return file(ask)
  const one = invoices(ask.world).get(ask.peopleId, id)
  if (one.billStatus !== 3) throw new Refusal('E001', '只有已开票的发票可以申请作废')
  Object.assign(one, { billStatus: 7, voidTime: stamp(ask.world.now()) })
}

function rowsOf({ world, peopleId }: Ask, billId: unknown) {
  const { orderNos, applyTime, countedTo = applyTime } = invoices(world).get(peopleId, billId)
  return orderNos.map((orderNo) => invoiceLine(world, orders(world).find(orderNo)!, countedTo))
}
/** times are told by the minute */
const view = ({ orderNos, applyTime, ...one }: ReturnType<ReturnType<typeof invoices>['get']>): Sent<Partial<InvoiceRecord>> =>
  ({ ...one, applyTime: applyTime.slice(0, 16), orderNum: orderNos.length })

/** Invoices over orders that were paid and have left. */
export const invoiceCalls: Answers = {
  'GET /api/bill/orderList'(ask): Sent<InvoiceOrderRow[]> {
    const { world, peopleId, query } = ask
    if (query.billId) return page(rowsOf(ask, query.billId), query)
    return page(invoiceable(world, peopleId, query as LineFilter), query).map((one) => invoiceLine(world, one))
  },
  'GET /api/bill/orderAllList': (ask) => rowsOf(ask, ask.query.billId),
  'GET /api/bill/getTodoNote'({ world, peopleId, query }) {
    const { keyWord, dateFrom, dateTo } = query
    const found = invoiceable(world, peopleId, { keyWord, dateFrom, dateTo })
    const once = <T>(rows: [number, T][]) => [...new Map(rows).values()]
    return {
      commitPeoples: once(found.map(({ chain: [commitId = 0] }) => [commitId, { commitId, commitName: people(world).get(commitId).nickName }])),
      goods: once(found.map(({ goodsId, goodsName }) => [goodsId, { goodsId, goodsName }])),
    }
  },
  'POST /api/bill/getOrderNumAndAmount'({ world, peopleId, body }): Totals {
    const rows = invoiceable(world, peopleId, body as LineFilter).map((one) => invoiceLine(world, one))
    return { orders: rows.length, totalPieces: rows.reduce((sum, one) => sum + one.goodsPieces, 0), totalAmount: sumOf(rows) }
  },
  'POST /api/bill/applyBillGetAmount'(ask) {
    const rows = invoiced(ask, ask.body as Application)
    return { totalAmount: sumOf(rows), afterSaleStatus: rows.some((one) => one.afterSaleStatus) ? 1 : null }
  },
  'POST /api/bill/save': save,

  'GET /api/bill/list': ({ world, peopleId, query }) => page(invoices(world).of(peopleId), query).map(view),
  'GET /api/bill/get': ({ world, peopleId, query }) => view(invoices(world).get(peopleId, query.id)),
  'GET /api/bill/getCompany'({ world, peopleId, query }) {
    if (query.billId) return [invoices(world).get(peopleId, query.billId)]
    const used = invoices(world).of(peopleId).filter((one) => one.billType === 1)
    const known = [...used, ...(query.companyName ? register : [])].filter((one) => one.companyName?.includes(query.companyName ?? ''))
    // a member's own comes before a customer's
    const times = ({ companyName }: Title) => used.filter((one) => one.companyName === companyName).length
    return [...new Map(known.reverse().map((one) => [one.companyName, one])).values()].reverse().sort((one, other) => times(other) - times(one))
  },

  'GET /api/bill/qualificationInfo': ({ world, peopleId }) => invoices(world).qualificationOf(peopleId),
  'POST /api/bill/qualificationSave': ({ world, peopleId, body }) => invoices(world).file(peopleId, body as QualificationForm as object),
  'POST /api/bill/qualificationDelete': ({ world, peopleId }) => invoices(world).withdraw(peopleId),

  'GET /api/invoice/goodslist': ({ world }) =>
    goods(world).all().filter((one) => one.saleFlag && one.goodsType === 1).slice(0, 12)
      .map(({ id, goodsName, exclusiveAgentPrice }) => ({ id, goodsName, goodsPrice: exclusiveAgentPrice })),
  'GET /api/invoice/get'({ world, query }) {
    const found = invoiceRequest(world, query.id)
    if (!found) throw new Refusal('E004', '开票申请不存在')
    return found
  },
  'POST /api/invoice/apply'({ world, body }) {
    const { id, ...filled } = body as RequestBody
    const found = invoiceRequests(world).get(Number(id))
    if (!found || invoiceRequest(world, id)?.commitFlag !== 1) throw new Refusal('E003', '该申请已提交，请勿重复提交')
    Object.assign(found, filled, { invoiceStatus: '待审核', sentTime: stamp(world.now()) })
    return said('提交成功')
  },
}
