import { expect, test } from 'vitest'
import type { PrizeRecord } from './api'
import { claimsAlone, prizeView } from './prize'

const goods = { prizeType: 1, provideWay: 3, auditStatus: 0, receiveStatus: 0, winningTime: '6月1日', receiveEndTime: '6月8日' }
const cash = { ...goods, prizeType: 4 }

const told = (prize: Partial<PrizeRecord>) => {
  const { lines, labels, buttons } = prizeView(prize as PrizeRecord)
  return [lines.map(({ text }) => text), labels.map(({ text }) => text), buttons.map(({ text, does }) => text + (does ? '' : '×'))].map((words) => words.join('+')).join(' | ')
}

test.each<[string, Partial<PrizeRecord>, string]>([
  ['money to be claimed', cash, '6月8日 截止领取 | 待领取 | 立即领取'],
  ['money without a last day', { ...cash, receiveEndTime: '' }, ' | 待领取 | '],
  ['money claimed', { ...cash, receiveTime: '6月2日' }, '6月1日 中奖 | 待发放 | 查看信息'],
  ['money paid', { ...cash, receiveStatus: 1, receiveTime: '6月3日' }, '6月3日 发放 | 已发放 | 查看信息'],
  ['money refused', { ...cash, auditStatus: 2, updateDate: '6月4日' }, '6月4日 取消 | 已取消 | 查看原因'],
  ['money, too early', { ...cash, receiveStatus: -1, receiveStartTime: '6月5日' }, '6月5日 开始领取 | 待领取 | 立即领取×'],
  ['money, too late', { ...cash, receiveStatus: 3 }, '6月8日 截止领取 |  | 已截止×'],
  ['goods to be claimed', goods, '6月8日 截止领取 | 待领取 | 立即领取'],
  ['goods claimed', { ...goods, receiveStatus: 1, receiveTime: '6月2日' }, '6月1日 中奖 | 待发货 | 修改地址'],
  ['goods sent', { ...goods, receiveStatus: 2, sendTime: '6月3日' }, '6月3日 发货 | 已发货 | 查看物流'],
  ['goods, too late', { ...goods, receiveStatus: 3, exceedReceiveEndTimeFlag: true }, '6月8日 截止领取 |  | 已截止×'],
  ['goods given out on a day', { ...goods, prizeType: 2, provideWay: 1, provideTime: '6月20日', receiveEndTime: '' }, '6月1日 中奖+6月20日发放 | 待发放 | '],
  ['given out, then cancelled', { ...goods, provideWay: 0, receiveStatus: 1, auditStatus: 2, updateDate: '6月4日' }, '6月4日 取消 | 已发放+已取消 | 查看原因'],
])('%s', (_case, prize, words) => expect(told(prize)).toBe(words))

test.each<[string, string, number | null, { activityType?: string } | undefined, boolean]>([
  ['a member in the activity centre', '', 2, undefined, true],
  ['the sharer of a friend’s prize', '7', 2, undefined, true],
  ['who came by a link', '8', 3, undefined, false],
  ['a guest in the activity centre', '', null, undefined, false],
  ['a guest at the draw for members', '', null, { activityType: '1' }, true],
  ['a guest at another draw', '', null, {}, false],
  ['the sharer in the records of one activity', '7', 2, { activityType: '1' }, false],
])('%s', (_case, sharePeopleId, level, ofActivity, alone) => expect(claimsAlone({ sharePeopleId }, { level, peopleId: 7 }, ofActivity)).toBe(alone))
