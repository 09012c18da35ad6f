import { expect, test } from 'vitest'
import type { Ladder } from './api'
import { ladderView } from './ladder'

const tiers = (...conditions: number[]) => conditions.map((condition, i) => ({ condition, lotteryNumber: i + 1 }))
const six = { dimension: 1, incrWay: 2, assessmentPeriod: false, maxValue: 60, rulesDetails: tiers(10, 20, 30, 40, 50, 60) }

const told = (ladder: Ladder) => {
  const { points, filled, hint, unit } = ladderView(ladder)
  return [points.map(({ condition, isReached }) => condition + (isReached ? '✓' : '')).join(' '), filled, hint && hint.lead + hint.value + hint.then + hint.draws, unit].join(' | ')
}

test.each<[string, Partial<Ladder>, string]>([
  ['high on the ladder, between two', { level: 4, concurrentValue: 45 }, '10✓ 20✓ 30✓ 40✓ 50 | 87.5 | 您再购买以下商品5件，即可获得5 | 件'],
  ['low on it, with the start', { level: 1, concurrentValue: 15 }, '0✓ 10✓ 20 30 40 | 37.5 | 您再购买以下商品5件，即可获得2 | 件'],
  ['right on a point', { level: 2, concurrentValue: 20 }, '0✓ 10✓ 20✓ 30 40 | 50 | 您再购买以下商品10件，即可获得3 | 件'],
  ['at the goal', { level: 6, concurrentValue: 61 }, '20✓ 30✓ 40✓ 50✓ 60✓ | 100 | 您再购买以下商品--件，即可获得-- | 件'],
  ['nothing yet, on tiers', { level: 0, concurrentValue: 0 }, '0✓ 10 20 30 40 | 0 | 您购买以下商品达到10件，即可获得1 | 件'],
  ['nothing yet, step by step', { level: 0, concurrentValue: 0, incrWay: 1, maxValue: 30, rulesDetails: tiers(10, 20, 30) }, '0✓ 10 20 30 | 0 | 您购买以下商品每达到10件，即可获得1 | 件'],
  ['money', { level: 0, concurrentValue: 7.5, dimension: 4, maxValue: 20, rulesDetails: tiers(20) }, '0✓ 20 | 50 | 团队成员再购买以下商品12.50元，即可获得1 | 元'],
  ['recruits', { level: 1, concurrentValue: 1, dimension: 7, maxValue: 2, rulesDetails: tiers(1, 2) }, '0✓ 1✓ 2 | 50 | 再推荐1个新会员入驻，即可获得2 | 人'],
])('%s', (_case, given, words) => expect(told({ ...six, level: 0, concurrentValue: 0, ...given })).toBe(words))
