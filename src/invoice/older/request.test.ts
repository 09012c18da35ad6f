import { expect, test } from 'vitest'
import type { InvoiceRequest } from './api'
import { checkedRequest, formOf, hasArrived, total, withGoods, type RequestForm } from './request'

const line = { goodsId: 7, goodsName: '水蜜桃', goodsPieces: '3', goodsPrice: '19.9' }
const form: RequestForm = {
  invoiceCompany: '西湖 果业', invoiceTaxnum: '9133 0100', invoiceAddress: '', invoicePhone: '', bankName: '', bankAccount: '62 28',
  receiverAddressAll: '杭州市良渚街道8号,林晓，13800000002', goods: [line],
}

test.each<[Partial<RequestForm>, string]>([
  [{}, ''],
  [{ invoiceCompany: ' ' }, '请输入开票单位'],
  [{ invoiceTaxnum: '1 '.repeat(20) }, ''],
  [{ invoiceTaxnum: '1'.repeat(21) }, '开票税号不正确'],
  [{ receiverAddressAll: '' }, '请输入收票地址'],
  [{ receiverAddressAll: '，林晓，13800000002' }, '收票地址不正确'],
  [{ receiverAddressAll: '杭州，林晓' }, '收票地址手机号不正确'],
  [{ receiverAddressAll: '杭州，林晓，13800000002，急' }, '请补全收票地址'],
  [{ goods: [line, { ...line, goodsName: ' ' }] }, '商品2名称不能为空'],
  [{ goods: [{ ...line, goodsPieces: '' }] }, '商品1数量不正确'],
  [{ goods: [{ ...line, goodsPieces: '1.5' }] }, '商品1数量应为正整数'],
  [{ goods: [{ ...line, goodsPieces: '01' }] }, '商品1数量应为正整数'],
  [{ goods: [{ ...line, goodsPrice: '' }] }, '商品1单价不正确'],
])('a request with %j', (changed, problem) => expect(checkedRequest({ ...form, ...changed }).problem).toBe(problem))

test('blanks don’t reach the server, nor does the receiver in one piece', () => {
  expect(checkedRequest(form).body).toMatchObject({
    invoiceCompany: '西湖果业', invoiceTaxnum: '91330100', bankAccount: '62 28', receiverAddress: '杭州市良渚街道8号', receiverName: '林晓', receiverPhone: '13800000002',
  })
})

test('a draft stands in only until the request was sent', () => {
  const sent = { ...form, receiverAddress: '', receiverName: '', receiverPhone: '', invoicePhone: '0571', goods: [] } as unknown as InvoiceRequest
  const { bankAccount, ...kept } = form
  const draft = { ...kept, fuid: '5', invoicePhone: '', lacksAccount: false }
  const open = { ...sent, invoiceCompany: '' }
  expect(formOf(open, draft)).toMatchObject({ invoicePhone: '', receiverAddressAll: form.receiverAddressAll, goods: [line], bankAccount })
  // one that the member had typed in its place is asked for again
  expect(formOf(open, { ...draft, lacksAccount: true }).bankAccount).toBe('')
  expect(formOf(sent, draft)).toMatchObject({ invoicePhone: '0571', receiverAddressAll: '', goods: [{ goodsName: '' }] })
})

const before = { ...form, invoiceCompany: '', receiverAddress: '', receiverName: '', receiverPhone: '', commitFlag: 1, invoiceStatus: '申请中' } as unknown as InvoiceRequest
const { body } = checkedRequest(form)
const arrived = { ...before, ...body, goods: [{ ...line, goodsPrice: '19.90' }], invoiceStatus: '待审核' }
test.each<[string, InvoiceRequest, InvoiceRequest, boolean]>([
  ['stands there', before, arrived, true],
  ['isn’t there', before, before, false],
  ['was sent otherwise before it was corrected', before, { ...arrived, invoiceCompany: '杭州林记' }, false],
  ['stood there before', arrived, arrived, false],
  ['stood there before, and is looked at now', { ...arrived, invoiceStatus: '已驳回' }, arrived, true],
])('a request without an answer that %s', (_case, was, now, has) => expect(hasArrived(body, was, now)).toBe(has))

test('sums are exact; of two goods with one name the last gives the price', () => {
  expect(total([line, { ...line, goodsPieces: '', goodsPrice: '5' }, { ...line, goodsPieces: '1', goodsPrice: '0.1' }])).toBe('59.80')
  expect(withGoods(line, '桃', [{ id: 1, goodsName: '桃', goodsPrice: '5' }, { id: 2, goodsName: '桃', goodsPrice: '6' }])).toMatchObject({ goodsId: 2, goodsPrice: '6' })
})
