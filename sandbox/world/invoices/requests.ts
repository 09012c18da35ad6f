import { room, type World } from '..'
import { hoursAfter, nextMorning, stamp } from '../calendar'
import { sum } from '../money/amounts'
import { picture } from '../pictures'
import { uploads } from '../uploads'
import { pdf } from './pdf'
import { invoices } from './store'

/** An invoice that somebody asked a member to describe, by the id in the notice's link. */
export const invoiceRequests = room((world) => {
  const empty = {
    invoiceCompany: '', invoiceTaxnum: '', invoiceAddress: '', invoicePhone: '', bankName: '', bankAccount: '',
    receiverAddress: '', receiverName: '', receiverPhone: '', pdfUrl: '', goods: [] as object[],
    /** when the member described it */
    sentTime: '',
  }
  const filled = {
    ...empty, invoiceCompany: '杭州林记果品有限公司', invoiceTaxnum: '91330110MA2KJ8XW31', invoicePhone: '0571-88960018', bankAccount: '19045101\r\n040012345',
    receiverAddress: '浙江省杭州市余杭区良渚街道玉鸟路8号', receiverName: '林晓', receiverPhone: '13800000002',
    goods: [{ goodsId: 1001, goodsName: '阳山水蜜桃 单果250克以上 12枚', goodsPieces: 3, goodsPrice: 58 }],
  }
  const file = invoices(world).of(10000002)[0]?.billPdf ?? picture('bill/invoice.pdf')
  return new Map([
    [501, { id: 501, ...empty, commitFlag: 1, invoiceStatus: '申请中' }],
    [502, { id: 502, ...filled, commitFlag: 0, invoiceStatus: '待开票' }],
    [503, { id: 503, ...filled, commitFlag: 0, invoiceStatus: '已开票', pdfUrl: file }],
    // what stands in no list has a name and a price of its own
    [504, { id: 504, ...empty, goods: [{ goodsId: '', goodsName: '端午水果礼盒定制', goodsPieces: 20, goodsPrice: 168 }], commitFlag: 1, invoiceStatus: '申请中' }],
  ])
})

/** It is looked at by the next morning, and may be sent anew until then; it is issued a day later. */
export const issuedTime = ({ sentTime }: { sentTime: string }) => sentTime && stamp(hoursAfter(nextMorning(sentTime), 24))
export function invoiceRequest(world: World, id: unknown) {
  const found = invoiceRequests(world).get(Number(id))
  const now = stamp(world.now())
  if (!found?.sentTime || nextMorning(found.sentTime) > now) return found
  if (issuedTime(found) > now) return { ...found, commitFlag: 0, invoiceStatus: '待开票' }
  const key = `bill/request-${found.id}.pdf`
  const amount = sum(...(found.goods as { goodsPieces: number; goodsPrice: number }[]).map((one) => one.goodsPieces * one.goodsPrice))
  uploads(world).set(key, { type: 'application/pdf', bytes: pdf([`Invoice R${found.id}`, found.invoiceTaxnum, `CNY ${amount}`, issuedTime(found)]) })
  return { ...found, commitFlag: 0, invoiceStatus: '已开票', pdfUrl: picture(key) }
}
