import { room, type World } from '.'
import { Refusal } from '../server/answer'
import { beginning } from './beginning'
import { dayFrom, dayOf, monthAndDay, monthOf, stamp } from './calendar'
import type { Line } from './orders'
import { mainDistributor } from './people/table'
import { picture } from './pictures'

export interface Prize {
  prizeName: string
  /** 1 sent by post, 2 given out after the end, 3 nothing, 4 money, 5 bears the winner's name */
  prizeType: 1 | 2 | 3 | 4 | 5
  prizePrice: number
  prizeImageUrl: string
}

/** How more draws are earned. */
interface Ladder {
  /** 1, 2 own purchases in pieces and in money; 3, 4 those of the team; 7 new members brought in */
  dimension: 1 | 2 | 3 | 4 | 7
  /** 1 the same step again and again, 2 tiers */
  incrWay: 1 | 2
  /** counted day by day */
  daily?: boolean
  /** 1 wide cards, 2 two columns */
  goodsStyle: 1 | 2
  tiers: { condition: number; lotteryNumber: number }[]
}

export interface Activity {
  id: number
  /** 1 a draw for members, 2 a quiz, 3 to 5 draws without further chances, 6 an incentive */
  activityType: 1 | 2 | 3 | 4 | 5 | 6
  /** of a draw, 5: on a grid */
  activityStyle: number | null
  /** of an incentive: 1 sales, 2 new members */
  dimension?: 1 | 2
  activityName: string
  /** ready to be read */
  startTime: string
  endTime: string
  listImageUrl: string
  /** on the page of its goods; "" where it isn't shown there */
  goodsDetailImageUrl: string
  backgroundWords: string
  shareImageUrl: string
  goodsIds: number[]
  prizes: Prize[]
  /** draws that every member has from the start */
  free: number
  ladder: Ladder | null
  rules: string
  /** whom it is for; everybody unless given */
  levels?: number[]
}

const drawn = (...parts: string[]) => picture(`${parts.map(encodeURIComponent).join('/')}.png`)
export const prize = (prizeName: string, prizeType: Prize['prizeType'], prizePrice = 0): Prize =>
  ({ prizeName, prizeType, prizePrice, prizeImageUrl: drawn('solo', prizeType === 3 ? '幼苗' : prizeName) })
const nothing = prize('谢谢参与', 3)

/** What goes on: draws, quizzes and incentives, some of them around certain goods. */
export const activities = room((world): Activity[] => {
  const time = (days: number, at: string) => stamp(dayFrom(world, days, at))
  const activity = (id: number, activityName: string, sign: string, title: string, line: string, given: Partial<Activity>): Activity => ({
    id, activityName, activityType: 1, activityStyle: 1, startTime: time(-9, '00:00'), endTime: time(7, '23:59:59'),
    listImageUrl: drawn('feast', sign, title, line), goodsDetailImageUrl: '',
    backgroundWords: drawn('headline', title), shareImageUrl: drawn('feast-620x867', sign, title, line), goodsIds: [],
    prizes: [], free: 0, ladder: null,
    rules: given.activityType === 6 ? `<p>1. 活动期间${given.dimension === 2 ? '入驻并出单的掌柜都算数，退出的' : '的每一份都算数，退款的'}不算。</p><p>2. 达到条件即可获得对应奖品，排行奖励在活动结束后确定。</p><p>3. 奖品请在中奖记录中领取。</p>` : `<p>1. 活动期间每位${(given.activityType ?? 1) === 1 ? '会员' : '用户'}可参与抽奖。</p><p>2. 请在奖品上写明的日期之前领取，逾期视为放弃。</p><p>3. 奖品以实际收到为准。</p>`, ...given,
  })
  const today = dayOf(world.now())
  const endOfNextYear = `${Number(today.slice(0, 4)) + 1}-12-31 23:59:59`
  const [lastMonth, itsEnd] = monthOf(today, -1)
  return [
    activity(53, '夏至幸运大转盘', '转盘+水蜜桃', '转一转 鲜果到家', '人人3次机会', {
      free: 3, goodsIds: [1001, 1201, 1008, 1009, 1023, 1202],
      prizes: [prize('水蜜桃1箱', 1, 79), nothing, prize('现金88元', 4, 88), nothing, prize('蜂蜜1罐', 1, 39), nothing, prize('荣誉奖杯', 5, 199), nothing],
      ladder: { dimension: 1, incrWay: 2, goodsStyle: 2, tiers: [10, 20, 30, 40, 50, 60].map((condition, i) => ({ condition, lotteryNumber: 1 + (i >> 1) })) },
    }),
    activity(51, '葡萄冲量赛', '奖杯+阳光玫瑰', '卖葡萄 拿奖品', '满10箱就有奖', { activityType: 6, activityStyle: null, dimension: 1, goodsIds: [1008], endTime: time(12, '23:59:59'), shareImageUrl: drawn('feast-600x1000', '奖杯+阳光玫瑰', '卖葡萄 拿奖品', '满10箱就有奖'), goodsDetailImageUrl: drawn('banner-361x84', '阳光玫瑰', '葡萄冲量赛', '满10箱就有奖') }),
    activity(52, '下单抽樱桃', '转盘+樱桃', '下单抽樱桃', '每满1000元抽一次', {
      activityStyle: 5, goodsIds: [1004, 1008], endTime: time(0, '23:59:59'), free: 1,
      goodsDetailImageUrl: drawn('banner-361x84', '樱桃', '下单抽樱桃', '每满1000元抽一次'),
      prizes: [prize('樱桃2斤', 1, 69), nothing, prize('葡萄1箱', 1, 68), prize('神秘礼盒', 2, 128), nothing, prize('现金8.8元', 4, 8.8), prize('柠檬1箱', 1, 26.8), nothing],
      ladder: { dimension: 2, incrWay: 1, daily: true, goodsStyle: 1, tiers: Array.from({ length: 10 }, (_, i) => ({ condition: 1000 * (i + 1), lotteryNumber: 1 })) },
    }),
    activity(58, '推荐掌柜抽大奖', '招商+葡萄', '推荐掌柜抽大奖', '每推荐1人抽一次', {
      startTime: time(-230, '00:00'), endTime: endOfNextYear, free: 0, prizes: [prize('现金188元', 4, 188), nothing, prize('水果礼盒', 1, 158), nothing, prize('现金188元', 4, 188), nothing, prize('水果礼盒', 1, 158), nothing],
      ladder: { dimension: 7, incrWay: 1, goodsStyle: 1, tiers: Array.from({ length: 50 }, (_, i) => ({ condition: i + 1, lotteryNumber: 1 })) },
    }),
    activity(55, '春节答题 夏日返场', '问答+柠檬', '春节答题 夏日返场', '答对10题抽大奖', {
      activityType: 2, endTime: time(4, '18:00'), prizes: [prize('柠檬1箱', 1, 26.8), nothing, prize('现金18元', 4, 18), nothing],
    }),
    activity(54, '邀请好友开店奖励', '招商+葡萄', '和朋友一起开店', `${monthAndDay(time(2, '00:00'))}开始`, { activityType: 6, activityStyle: null, dimension: 2, startTime: time(2, '00:00'), endTime: time(30, '23:59:59') }),
    activity(56, '月末红包雨', '红包+礼盒', '月末红包雨', `${monthAndDay(time(9, '10:00'))}10点开抢`, {
      activityType: 3, startTime: time(9, '10:00'), endTime: time(12, '23:59:59'), free: 5, prizes: [prize('现金6.6元', 4, 6.6), nothing, prize('现金66元', 4, 66), nothing],
    }),
    activity(57, '端午幸运大转盘', '转盘+蜜瓜', '端午转好运', '粽香满满', {
      startTime: time(-24, '00:00'), endTime: time(-16, '23:59:59'), free: 9,
      prizes: [prize('蜜瓜1箱', 1, 58), nothing, prize('粽子礼盒', 1, 99), prize('现金88元', 4, 88), prize('芒果1箱', 1, 59.9), prize('现金66元', 4, 66), prize('水果礼包', 2, 20), prize('柠檬1箱', 1, 26.8)],
    }),
    activity(59, '长期招商奖励', '招商+芒果', '招商有礼', '人越多，奖越大', { activityType: 6, activityStyle: null, dimension: 2, startTime: time(-400, '00:00'), endTime: endOfNextYear, levels: [2] }),
    activity(50, `${Number(lastMonth.slice(5, 7))}月鲜果销售奖励`, '奖杯+樱桃', '卖鲜果 拿奖品', '满50件就有奖', { activityType: 6, activityStyle: null, dimension: 1, startTime: `${lastMonth} 00:00:00`, endTime: `${itsEnd} 23:59:59` }),
  ]
})

/** 0 not begun, 1 running, 2 over */
export function stageOf(world: World, { startTime, endTime }: Pick<Activity, 'startTime' | 'endTime'>) {
  const now = stamp(world.now())
  return now < startTime ? 0 : now <= endTime ? 1 : 2
}

export function activityBy(world: World, id: unknown): Activity {
  const found = activities(world).find((one) => one.id === Number(id))
  if (!found) throw new Refusal('E002', '活动不存在')
  return found
}

/** As the page of a goods shows them: it knows draws (1) and everything else (2). */
export const activitiesOf = (world: World, goodsId: number) =>
  activities(world)
    .filter((one) => one.goodsDetailImageUrl && one.goodsIds.includes(goodsId) && stageOf(world, one) === 1)
    .map(({ id, activityType, activityStyle, activityName, goodsDetailImageUrl, endTime }) => ({
      id, activityType: activityType === 1 ? 1 : 2, activityStyle, activityName, goodsDetailImageUrl,
      endTime: new Date(endTime.replace(' ', 'T')).getTime(),
    }))

interface Award {
  activityId: number
  pieces: number
  dealTime: number
  activityDesc: string
  /** where the pieces go, once the winner has told */
  orders: Line[]
}

/** Pieces that members have won in sales competitions. */
export const awards = room((world) => {
  const dealTime = new Date(beginning(world).daysFrom(4, '18:00').replace(' ', 'T')).getTime()
  const won = new Map<number, Award[]>([[mainDistributor, [{ activityId: 51, pieces: 5, dealTime, activityDesc: '奖品为葡萄5箱，逾期未填写视为放弃。', orders: [] }]]])
  return {
    get(peopleId: number, activityId: unknown): Award {
      const found = won.get(peopleId)?.find((one) => one.activityId === Number(activityId))
      if (!found) throw new Refusal('E001', '您没有获得该活动的奖品')
      return found
    },
  }
})
