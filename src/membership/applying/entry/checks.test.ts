import { expect, test } from 'vitest'
import { formRegion } from '@/address'
import { checked, type Asked, type Entry } from './checks'
import { nobody } from './applicant'

const region = formRegion({ province: '浙江省', city: '杭州市', area: '西湖区' })
const right: Entry = {
  ...nobody(), nickName: '冯丽', weixinNo: 'fengli', phone: '13800138000', verificationCode: '123456', region, address: '文三路1号', referenceId: '10000002',
  realName: '冯丽', idType: '1', idNo: '33010619900307123x', proof: 'https://image.test/a.png', agreed: true,
}
const all: Asked = { weixinNo: true, identity: true, proof: true }

test.each<[string, Partial<Entry>, Asked, string]>([
  ['all is right', {}, all, ''],
  ['only what is asked for counts', { weixinNo: '', realName: '', proof: '' }, {}, ''],
  ['the messenger number is missed before a name of blanks is', { nickName: '  ', weixinNo: '' }, all, '请输入微信号'],
  ['a name of blanks', { nickName: '  ' }, all, '请输入昵称'],
  ['a name that is too long only by its blanks', { nickName: `${'丽'.repeat(32)} ` }, all, '昵称过长，请重新输入'],
  ['ten digits', { phone: '1380013800' }, all, '手机号不正确'],
  ['five digits of a code', { verificationCode: '12 345' }, all, '验证码不正确'],
  ['a month that no year has', { idNo: '330106199013071234' }, all, '身份证号不正确'],
  ['a province alone', { region: formRegion({ province: '浙江省' }) }, all, '省市区缺少市'],
  ['a city without districts', { region: formRegion({ province: '广东省', city: '东莞市' }) }, all, ''],
  ['61 characters', { address: '路'.repeat(61) }, all, '详细地址不能超过60个字符'],
  ['full-width digits are no digits', { referenceId: '1000000２' }, all, '推荐人ID不正确'],
  ['the photo is missed before the tick is', { proof: '', agreed: false }, all, '请上传残疾人证'],
  ['no tick', { agreed: false }, {}, '请勾选我已阅读并同意协议'],
])('%s', (_case, given, asked, problem) => expect(checked({ ...right, ...given }, asked).problem).toBe(problem))

test('what is sent is clean, and stays so when something later is wrong', () => {
  const typed = { nickName: ' 冯丽 ', phone: '138 0013 8000', verificationCode: ' 123456', realName: '冯 丽', referenceId: '1000 0002，', agreed: false }
  expect(checked({ ...right, ...typed }, all).entry).toEqual({ ...right, agreed: false })
})
