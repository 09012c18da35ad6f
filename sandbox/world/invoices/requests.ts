import { room } from '..'
import { picture } from '../pictures'
import { invoices } from './store'

/** An invoice that somebody asked a member to describe, by the id in the notice's link. */
export const invoiceRequests = room((world) => {
  const empty = {
    invoiceCompany: '', invoiceTaxnum: '', invoiceAddress: '', invoicePhone: '', bankName: '', bankAccount: '',
    receiverAddress: '', receiverName: '', receiverPhone: '', pdfUrl: '', goods: [] as object[],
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
