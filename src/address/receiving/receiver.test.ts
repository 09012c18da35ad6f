import { expect, test } from 'vitest'
import { formRegion } from '../region/formRegion'
import { cleaned, receiverProblem } from './receiver'

const region = formRegion({ province: '广东省', city: '东莞市' })
const good = { receiver: '张三', phone: '138 0013 8000', address: '文三路 1 号', region }

test.each([
  [good, ''],
  [{ ...good, receiver: ' ' }, '请填写收件人'],
  [{ ...good, phone: '' }, '请填写手机号'],
  [{ ...good, phone: '1380013800' }, '请填写正确的手机号'],
  [{ ...good, address: '', region: formRegion() }, '请选择省市区'],
  [{ ...good, region: formRegion({ province: '台湾省' }) }, '省市区缺少市'],
  [{ ...good, address: '%' }, '请填写详细地址'],
  [{ ...good, address: '文三路1号，张三' }, '详细地址填写不正确，请不要输入除详细地址以外的内容'],
  [{ ...good, address: '浙江省杭州市文三路1号(东门)', region: undefined }, ''],
])('%j: %s', (form, problem) => expect(receiverProblem(form)).toBe(problem))

test('blanks and the first "%" stay behind', () =>
  expect(cleaned({ receiver: '张 三%', phone: ' 138 0013 8000', address: '文三路 1%号%' })).toEqual(
    { receiver: '张三', phone: '13800138000', address: '文三路1号%' }))
