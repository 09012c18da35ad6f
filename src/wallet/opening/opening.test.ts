import { expect, test } from 'vitest'
import { toCard } from '../api'
import { coveredIdNo } from '../papers'
import { chooseCard, codeProblem, openingProblem, type Opening } from './opening'

const ready: Opening = {
  holder: { realName: '顾阿婆', idType: 1, idNo: '330199198603140028' }, hasCard: false, phone: '13810000028', code: '123456', agreed: true, level: 3,
}
const passport = { realName: 'ANNA WEBER', idType: 4, idNo: 'C01X00T47' }

test.each<[Partial<Opening>, code: string, opening: string]>([
  [{}, '', ''],
  [{ holder: { ...ready.holder, realName: '' } }, '请输入姓名', '请输入姓名'],
  [{ phone: '' }, '请输入正确手机号', '请输入手机号'],
  [{ code: '', agreed: false }, '', '请输入验证码'],
  [{ agreed: false }, '', '请阅读并同意《个人信息授权协议》《Velmo小店帮卖功能技术服务条款》'],
  [{ agreed: false, level: 2 }, '', '请阅读并同意《个人信息授权协议》'],
  [{ holder: passport }, '请选择银行卡', '请选择银行卡'],
  [{ holder: passport, hasCard: true, phone: '' }, '请输入正确的银行预留手机号', '请输入正确的银行预留手机号'],
  [{ holder: passport, hasCard: true }, '', ''],
])('with %j, what stands in the way of a code: "%s", of the wallet: "%s"', (lack, code, opening) =>
  expect([codeProblem({ ...ready, ...lack }), openingProblem({ ...ready, ...lack })]).toEqual([code, opening]))

test.each([[undefined, 3], ['1', 1], [9, undefined]])('of three cards, with %s picked, it is %s', (picked, chosen) => {
  const cards = [1, 2, 3].map((id) => toCard({ id, defaultReceiveFlag: id > 1 } as never))
  expect(chooseCard(cards, picked)?.id).toBe(chosen)
})

test.each([['330199198603140028', '330***********0028'], ['C01X00T47', 'C01X00T47']])('%s is shown as %s', (idNo, shown) =>
  expect(coveredIdNo(idNo)).toBe(shown))
