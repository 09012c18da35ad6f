import { room, type World } from '.'
import { Refusal } from '../server/answer'
import { dayFrom } from './calendar'
import type { Line } from './orders'
import { picture } from './pictures'

interface Activity {
  id: number
  /** 1 lucky draw, 2 sales incentive */
  activityType: 1 | 2
  /** of a draw: 5 on a grid */
  activityStyle: number | null
  activityName: string
  goodsDetailImageUrl: string
  /** milliseconds since 1970 */
  endTime: number
  goodsIds: number[]
}

/** What goes on around certain goods. */
export const activities = room((world): Activity[] => {
  const banner = (goods: string, title: string, line: string) =>
    picture(`banner-361x84/${[goods, title, line].map(encodeURIComponent).join('/')}.png`)
  const until = (days: number) => dayFrom(world, days, '23:59:59').getTime()
  return [
    {
      id: 51, activityType: 2, activityStyle: null, activityName: '葡萄冲量赛', goodsIds: [1008],
      goodsDetailImageUrl: banner('葡萄', '葡萄冲量赛', '卖满100箱，再奖10箱'), endTime: until(12),
    },
    {
      id: 52, activityType: 1, activityStyle: 5, activityName: '下单抽樱桃', goodsIds: [1004, 1008],
      goodsDetailImageUrl: banner('樱桃', '下单抽樱桃', '每满10箱抽一次'), endTime: until(0),
    },
  ]
})

export const activitiesOf = (world: World, goodsId: number) => activities(world).filter((one) => one.goodsIds.includes(goodsId))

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
  const won = new Map<number, Award[]>()
  const award = (): Award => ({ activityId: 51, pieces: 5, dealTime: dayFrom(world, 4, '18:00').getTime(), activityDesc: '奖品为葡萄5箱，逾期未填写视为放弃。', orders: [] })
  return {
    get(peopleId: number, activityId: unknown): Award {
      if (!won.has(peopleId)) won.set(peopleId, [award()])
      const found = won.get(peopleId)!.find((one) => one.activityId === Number(activityId))
      if (!found) throw new Refusal('E001', '活动不存在')
      return found
    },
  }
})
