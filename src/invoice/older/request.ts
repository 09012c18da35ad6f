import { moneyInFull, sum, times } from '@/core/values/money'
import { number, text } from '@/core/values/record'
import { bare, checkMobile } from '@/core/values/text'
import { firstProblem } from '../checks'
import type { GoodsLine, InvoiceRequest, ListedGoods, RequestBody } from './api'

/** What the member writes; the receiver stands in one text. */
export interface RequestForm extends Omit<RequestBody, 'id' | 'receiverAddress' | 'receiverName' | 'receiverPhone'> {
  receiverAddressAll: string
}
/** A form that wasn't sent, with the address it was opened by. The number of the account isn't kept on the phone. */
export interface Draft extends Omit<RequestForm, 'bankAccount'> {
  fuid: string
  /** one was typed, and has to be typed again */
  lacksAccount: boolean
  /** from before that was so */
  bankAccount?: string
}

export const emptyLine = (): GoodsLine => ({ goodsId: '', goodsName: '', goodsPieces: '', goodsPrice: '' })

/** What the form shows first: the server's record, or the draft as long as nothing was sent. */
export function formOf(request: InvoiceRequest, draft?: Draft): RequestForm {
  const from: RequestForm = !request.invoiceCompany && draft
    ? { ...draft, bankAccount: draft.bankAccount ?? (draft.lacksAccount ? '' : request.bankAccount) }
    : { ...request, receiverAddressAll: receiverText(request) }
  const { invoiceCompany, invoiceTaxnum, invoiceAddress, invoicePhone, bankName, bankAccount, receiverAddressAll, goods } = from
  return {
    invoiceCompany, invoiceTaxnum, invoiceAddress, invoicePhone, bankName, bankAccount, receiverAddressAll,
    goods: goods.length ? goods.map((line) => ({ ...line })) : [emptyLine()],
  }
}
function receiverText({ receiverAddress, receiverName, receiverPhone }: InvoiceRequest) {
  const parts = [receiverAddress, receiverName, receiverPhone]
  return parts.some(Boolean) ? parts.join('，') : ''
}

const yuanOf = ({ goodsPieces, goodsPrice }: GoodsLine) => times(goodsPrice, number(goodsPieces, 0))
export const subtotal = (line: GoodsLine) => moneyInFull(yuanOf(line))
export const total = (lines: GoodsLine[]) => moneyInFull(sum(...lines.map(yuanOf)))

/** A line with the goods of this name; of several, the last one counts. */
export function withGoods(line: GoodsLine, goodsName: string, listed: ListedGoods[]): GoodsLine {
  const found = listed.filter((one) => one.goodsName === goodsName).at(-1)
  return { ...line, goodsName, ...(found && { goodsId: found.id, goodsPrice: found.goodsPrice }) }
}
/** Goods of the list have its price; others have a name and a price of their own. */
export const isListed = ({ goodsId, goodsName }: GoodsLine) => !goodsName || goodsId !== ''

type Body = Omit<RequestBody, 'id'>
/** The request as it is sent, and what is wrong with it. */
export function checkedRequest(form: RequestForm): { body: Body; problem: string } {
  const receiver = bare(form.receiverAddressAll).replaceAll(',', '，')
  const parts = receiver.split('，')
  const [receiverAddress = '', receiverName = '', receiverPhone = ''] = parts
  const body = {
    invoiceCompany: bare(form.invoiceCompany), invoiceTaxnum: bare(form.invoiceTaxnum), invoiceAddress: bare(form.invoiceAddress),
    invoicePhone: bare(form.invoicePhone), bankName: bare(form.bankName), bankAccount: form.bankAccount,
    receiverAddress, receiverName, receiverPhone,
    goods: form.goods.map(({ goodsId, goodsName, goodsPieces, goodsPrice }) =>
      ({ goodsId, goodsName: bare(goodsName), goodsPieces: bare(goodsPieces), goodsPrice: bare(goodsPrice) })),
  }
  const problem = firstProblem([
    [!body.invoiceCompany, '请输入开票单位'],
    [!body.invoiceTaxnum, '请输入开票税号'],
    [body.invoiceTaxnum.length > 20, '开票税号不正确'],
    [!receiver, '请输入收票地址'],
    [!receiverAddress, '收票地址不正确'],
    [!receiverName, '收票地址姓名不正确'],
    [!checkMobile(receiverPhone), '收票地址手机号不正确'],
    [parts.length !== 3, '请补全收票地址'],
    ...body.goods.flatMap(({ goodsName, goodsPieces, goodsPrice }, i): [boolean, string][] => [
      [!goodsName, `商品${i + 1}名称不能为空`],
      [!goodsPieces, `商品${i + 1}数量不正确`],
      [!/^\+?[1-9]\d*$/.test(goodsPieces), `商品${i + 1}数量应为正整数`],
      [!goodsPrice, `商品${i + 1}单价不正确`],
    ]),
  ])
  return { body, problem }
}

/** servers write numbers in their own way */
const meaning = ({ goods, ...rest }: Body) =>
  JSON.stringify([rest, goods.map(({ goodsId, goodsName, goodsPieces, goodsPrice }) => [text(goodsId), goodsName, number(goodsPieces), number(goodsPrice)])])

/** Whether the server's record has become what was sent. One that said so before and hasn't changed tells nothing. */
export const hasArrived = (sent: Body, before: InvoiceRequest, now: InvoiceRequest) =>
  JSON.stringify(now) !== JSON.stringify(before) && meaning(checkedRequest(formOf(now)).body) === meaning(sent)
