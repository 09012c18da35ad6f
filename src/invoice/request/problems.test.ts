import { expect, test } from 'vitest'
import { formRegion } from '@/address'
import { electronic, noEntries, type Delivery, type Electronic } from './entry'
import { electronicProblem, paperProblem } from './problems'

const form: Electronic = { ...electronic(noEntries()), companyName: '杭州（西湖）果业&合作社', companyTaxNo: '91330100MA27XW8L9o', receiveEmail: 'a-b.c@mail.velmora.cn' }
const name = '公司名称禁止含特殊字符或空格，请重新输入'
const taxNo = '公司税号禁止含特殊字符或空格，请重新输入'

test.each<[Partial<Electronic>, string]>([
  [{}, ''],
  [{ companyName: '', receiveEmail: ' ' }, '邮箱地址禁止含特殊字符或空格，请重新输入'],
  [{ companyName: '' }, '请填写公司名称'],
  [{ companyName: '果' }, name],
  [{ companyName: '果'.repeat(50) }, ''],
  [{ companyName: '果'.repeat(51) }, name],
  [{ companyName: ' 西湖果业' }, name],
  [{ companyTaxNo: '' }, '请填写公司税号'],
  [{ companyTaxNo: '12345' }, '请填写正确的公司税号'],
  [{ companyTaxNo: '1'.repeat(21) }, '请填写正确的公司税号'],
  [{ companyTaxNo: '1'.repeat(20) }, ''],
  [{ companyTaxNo: '91330 00' }, taxNo],
  [{ companyTaxNo: '9133000O' }, '公司税号禁止含IOZSV字母或空格，请重新输入'],
  [{ companyTaxNo: '', companyTitleType: '2' }, ''],
  [{ receiveEmail: '' }, '请填写邮箱地址'],
  [{ receiveEmail: 'a..b@mail.cn' }, '请填写正确的邮箱地址'],
  [{ receiveEmail: 'lin@fruit.company' }, ''],
  [{ receiveEmail: 'a@mail.c' }, '请填写正确的邮箱地址'],
  [{ receiveMobile: '0571-8888' }, ''],
  [{ receiveMobile: '+86138' }, '联系电话有误，请重填'],
])('an electronic invoice with %j', (changed, problem) => expect(electronicProblem({ ...form, ...changed })).toBe(problem))

const delivery: Delivery = { receiveName: '林晓', receiveMobile: '0571-8888', receiveAddressDetail: '良渚街道8号', region: { ...formRegion(), provinces: '浙江省/杭州市' } }
test.each<[Partial<Delivery>, string]>([
  [{}, ''],
  [{ receiveName: '', receiveAddressDetail: '  ' }, '详细地址禁止含特殊字符或空格，请重新输入'],
  [{ receiveName: '', receiveMobile: '' }, '请填写收票人'],
  [{ receiveMobile: '138 1' }, '联系电话有误，请重填'],
  [{ region: formRegion() }, '请选择省/市/区'],
  [{ receiveAddressDetail: '' }, '请填写详细地址'],
])('an invoice on paper with %j', (changed, problem) => expect(paperProblem({ ...delivery, ...changed })).toBe(problem))
