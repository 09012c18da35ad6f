import { expect, test } from 'vitest'
import { checkLines, countLines, splitLines, type LineRules } from './lines'

const toImport: LineRules = { most: 300 }
const toSave: LineRules = { most: 300, spaces: 'all' }
const toFreight: LineRules = { phone: 'cut' }

const judge = (text: string, rules: LineRules) => {
  const { items, fault } = checkLines(splitLines(text), rules)
  if (fault) return fault.stays ? `${fault.message} (stays)` : fault.message
  return items.map((one) => Object.values(one).join('/')).join(' ')
}

test.each<[string, LineRules, string, string]>([
  ['commas of both widths', toImport, '杭州市玉鸟路8号,陈桂芳，13800001234,2', '杭州市玉鸟路8号/陈桂芳/13800001234/2'],
  ['lines of all kinds', toImport, '\r\n甲路1号，甲，13800001234，1\r\n \r\n\n乙路2号，乙，13900005678，2|丙路3号，丙，13700009876，3|',
    '甲路1号/甲/13800001234/1 乙路2号/乙/13900005678/2 丙路3号/丙/13700009876/3'],
  ['spaces while checking', toImport, ' 玉鸟路 8号% ，陈 桂芳 ，138 0000 1234 ， 2 箱', '玉鸟路 8号/陈 桂芳/138 0000 1234/2'],
  ['spaces while saving', toSave, ' 玉鸟路 8号% ，陈 桂芳 ，138 0000 1234 ， 2 箱', '玉鸟路8号%/陈桂芳/138 0000 1234/2'],
  ['marks around a phone', toImport, '玉鸟路8号，陈桂芳，\u202d13800001234\u202c，2', '玉鸟路8号/陈桂芳/\u202d13800001234\u202c/2'],
  ['a count in full-width digits', toImport, '玉鸟路8号，陈桂芳，13800001234，２', '玉鸟路8号/陈桂芳/13800001234/2'],
  ['a comma too many', toImport, '杭州市，玉鸟路8号，陈桂芳，13800001234，2', '请补全订单信息！'],
  ['no address', toImport, '%，陈桂芳，13800001234，2', '第1条,收件地址不正确!'],
  ['no name', toImport, '玉鸟路8号， ，13800001234，2', '第1条,姓名不正确!'],
  ['a digit missing, after an empty line', toImport, '甲路1号，甲，13800001234，1||乙路2号，乙，1390000567，2', '第3条,手机号不正确!'],
  ['a digit too many', toImport, '玉鸟路8号，陈桂芳，138000012345，2', '第1条,手机号不正确!'],
  ['pieces in words', toImport, '玉鸟路8号，陈桂芳，13800001234，两箱', '第1条,数量不正确!'],
  ['parts of a piece', toImport, '玉鸟路8号，陈桂芳，13800001234，2.5斤', '第1条,数量不正确!'],
  ['negative pieces', toImport, '玉鸟路8号，陈桂芳，13800001234，-1', '第1条,数量不正确!'],
  ['301 pieces', toImport, '玉鸟路8号，陈桂芳，13800001234，301', '订单商品数量必须在0 ～ 300件之间! (stays)'],
  ['0 pieces', toSave, '玉鸟路8号，陈桂芳，13800001234，0', '订单商品数量必须在0 ～ 300件之间! (stays)'],

  ['a prize without a number', { oneUnlessTold: true }, '玉鸟路8号，陈桂芳，13800001234', '玉鸟路8号/陈桂芳/13800001234/1'],
  ['an order without a number', toImport, '玉鸟路8号，陈桂芳，13800001234', '请补全订单信息！'],

  ['500 pieces by freight', toFreight, '玉鸟路8号，陈桂芳，13800001234，500', '玉鸟路8号/陈桂芳/13800001234/500'],
  ['what follows a phone, by freight', toFreight, '玉鸟路8号，陈桂芳，13800001234(家)，9', '玉鸟路8号/陈桂芳/13800001234/9'],
  ['a twelfth digit, by freight', toFreight, '玉鸟路8号，陈桂芳，138000012345，9', '第1条,手机号不正确!'],
  ['a phone as phones fill it in', toImport, '玉鸟路8号，陈桂芳，+86 138-0000-1234，2', '玉鸟路8号/陈桂芳/13800001234/2'],
  ['the same by freight', toFreight, '玉鸟路8号，陈桂芳，１３８ 0000 1234，9', '玉鸟路8号/陈桂芳/13800001234/9'],
])('%s', (_case, rules, text, verdict) => expect(judge(text, rules)).toBe(verdict))

test.each([
  ['浙江省杭州市余杭区玉鸟路8号，陈桂芳，13800001234', '缺少数量'],
  ['浙江省杭州市余杭区玉鸟路8号，陈桂芳，2箱', '缺少手机号'],
  ['浙江省杭州市余杭区玉鸟路8号，138 0000 1234，2', '缺少姓名或地址'],
  ['陈桂芳，13800001234', '缺少姓名或地址、数量'],
  ['浙江省杭州市，余杭区玉鸟路8号，陈桂芳，13800001234，2', '多了逗号'],
  ['浙江省杭州市余杭区玉鸟路8号 陈桂芳 13800001234 2', '各项要用逗号隔开'],
  ['13800001234陈桂芳，浙江省杭州市余杭区玉鸟路8号，2', '各项要用逗号隔开'],
])('%j says what it lacks', (text, lack) => expect(checkLines(splitLines(text)).fault?.lack).toBe(lack))

test.each([
  ['', 0, 0],
  ['甲路1号，甲，13800001234，1\n\n乙路2号,乙,13900005678,2', 2, 2],
  ['甲路1号，甲，1380000123，1', 1, 0],
  ['甲路1号，甲，138 0000 1234，1', 1, 1],
  ['甲路1号，甲，23800001234，1', 0, 0],
  ['甲路1号，甲，13800001234', 0, 0],
  ['甲路1号，甲，13800001234，一', 0, 0],
])('%j counts as so many customers', (text, count, whole) => {
  expect(countLines(text)).toBe(count)
  expect(countLines(text, { wholePhones: true })).toBe(whole)
})
