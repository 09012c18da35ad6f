import { minus, moneyInFull } from '@/core/values/money'
import type { Ladder, Tier } from './api'

const buying = (who: string, unit: string) => ({ unit, leads: [`${who}购买以下商品每达到`, `${who}购买以下商品达到`, `${who}再购买以下商品`], then: `${unit}，即可获得` })
const people = (verb: string, whom: string) => ({ unit: '人', leads: [`每${verb}`, verb, `再${verb}`], then: `个${whom}，即可获得` })
const wordings = [
  buying('您', '件'), buying('您', '元'), buying('团队成员', '件'), buying('团队成员', '元'),
  people('邀请', '新顾客下单以下商品'), people('邀请', '顾客下单以下商品'), people('推荐', '新会员入驻'),
]

interface LadderView {
  unit: string
  /** at most five points, the start among them while it is near */
  points: (Tier & { isReached: boolean })[]
  /** how much of the track is behind the member, in percent: up to a point or to the middle between two */
  filled: number
  /** "您再购买以下商品", 5, "件，即可获得", 2 */
  hint?: { lead: string; value: number | string; then: string; draws: number | string }
}

/** The part of the ladder that a member sees, and what the next step takes. */
export function ladderView({ dimension, incrWay, concurrentValue: value, maxValue, level, rulesDetails }: Ladder): LadderView {
  const { unit, leads, then } = wordings[dimension - 1] ?? { ...wordings[0]!, unit: '件' }
  const all = [{ condition: 0, lotteryNumber: 0 }, ...rulesDetails]
  const next = all[level + 1]
  const window = next ? all.slice(Math.max(0, level - 3)).slice(0, 5) : all.slice(-5)

  const isDone = value >= maxValue
  const reached = isDone ? window.length - 1 : window.map((point) => point.condition <= value).lastIndexOf(true)
  const isBetween = reached >= 0 && reached < window.length - 1 && value > window[reached]!.condition
  const share = 100 / Math.max(1, window.length - 1)

  const aim = next ?? all[level] ?? all.at(-1)!
  const missing = minus(aim.condition, value)
  const toAim = isDone ? { value: '--', draws: '--' } : { value: [2, 4].includes(dimension) ? moneyInFull(missing) : missing, draws: aim.lotteryNumber }
  const step = { value: rulesDetails.length ? maxValue / rulesDetails.length : 0, draws: rulesDetails[0]?.lotteryNumber ?? 0 }
  const form = value > 0 ? 2 : incrWay === 1 ? 0 : incrWay === 2 ? 1 : undefined

  return {
    unit,
    points: window.map((point, i) => ({ ...point, isReached: i <= reached })),
    filled: isDone ? 100 : value > 0 ? Math.max(0, reached) * share + (isBetween ? share / 2 : 0) : 0,
    hint: form === undefined ? undefined : { lead: leads[form]!, then, ...(form ? toAim : step) },
  }
}
