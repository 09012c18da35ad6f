import { afterAll, afterEach, expect, test, vi } from 'vitest'
import { router } from '@/core/screens/router'
import { refundCard, tradeCard } from './cards'
import { kinds, optionsOf } from './kinds'

const push = vi.spyOn(router, 'push').mockResolvedValue(undefined)
afterEach(() => void push.mockClear())
afterAll(() => push.mockRestore())

const refund = { imgUrl: '', refundFee: 3.5, orderNo: '250613000385', orderContent: '', refundConfirmTime: '2025-06-13 05:35:54', paidPeopleNickname: '' }
test.each([
  [1, '', '售前退款', '同意时间：', 'orderDetailView'],
  [2, 8001, '售后问题件', '完结时间：', 'wtjDetail'],
  [3, '8001', '售后理赔件', '完结时间：', 'lpjDetail'],
  [3, '', '售后理赔件', '完结时间：', 'orderDetailView'],
  [4, 8001, undefined, '同意时间：', 'orderDetailView'],
])('a refund of type %s with case "%s" is %s and opens what it came from', (refundType, afterSaleAgentId, tag, time, opens) => {
  const card = refundCard({ ...refund, refundType, afterSaleAgentId })
  card.open?.()
  expect([card.tag?.text, card.end.text, card.facts[2]?.[0]]).toEqual([tag, '-3.50', time])
  expect(push).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ name: opens }))
})

test.each([
  [0, 1, '微信收款 ok 交易成功 ok'],
  [4, 0, '支付宝退款 wait 待处理 wait'],
  [2, 2, '通联退款 wait 交易失败 dim'],
  [7, 3, ' 待支付 wait'],
])('a trade of type %s in state %s reads "%s"', (type, status, words) => {
  const { tag, end, facts } = tradeCard({ back: 'wait', open: 'wait', done: 'ok' })({ type, status, amount: '12.50', tradeTime: '', tradeNo: '' })
  expect(`${tag ? `${tag.text} ${tag.tone}` : ''} ${end.text} ${end.tone}`).toBe(words)
  expect(facts.map(([, value]) => value)).toEqual(['12.50元', '-', '-'])
})

test('names fit their chips, and what is chosen stays among them', () => {
  const [, team] = kinds.distributionRefundDetail.groups
  const [, goods] = kinds.retailRefundDetail.groups
  const named = (name: string) => ({ value: name, name, count: 2 })
  const labels = (group: typeof team, names: string[], chosen?: string) => {
    const found = names.map(named)
    const note = { peopleInfoList: found, goodsInfoList: found, refundTypeInfoList: [], tradeTypeInfos: [], tradeStatusInfos: [] }
    return optionsOf(group!, note, chosen === undefined ? undefined : named(chosen)).map(({ label, count }) => `${label}(${count})`)
  }
  expect(labels(team, ['城南鲜果店老', '城南鲜果店老李', ''])).toEqual(['城南鲜果店老(2)', '城南鲜果店...(2)', '(2)'])
  expect(labels(goods, ['一二三四五六七八九十一二三四五六七', '一二三四五六七八九十一二三四五六七八']))
    .toEqual(['一二三四五六七八九十一二三四五六七(2)', '一二三四五六七八九十一二三四五六...(2)'])
  expect([labels(team, [], '张秀兰'), labels(team, ['周记水果', '张秀兰'], '张秀兰')]).toEqual([['张秀兰(0)'], ['周记水果(2)', '张秀兰(2)']])
})
