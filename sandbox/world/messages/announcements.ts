import { beginning } from '../beginning'
import { dayOf, stamp } from '../calendar'
import { people } from '../people'
import { room } from '..'

export interface Announcement {
  id: number
  anncTitle: string
  anncContent: string
  /** of the dictionary annc_type */
  anncType: string
  /** "0" everybody, "1" distributors, "2" customers, "3" everybody but those on trial, "4" who has a store */
  receiver: string
  topFlag: 0 | 1
  releaseTime: string
  /** the last day on which it means anything */
  until?: string
}

/** kinds of the dictionary */
const [promoted, ruled, sending, claims] = ['1', '2', '3', '4'] as const

/** What the platform tells many members at once. */
export const announcements = room((world) => {
  const list: Announcement[] = ([
    [-1, '夏至礼盒6月20日截止预订', '礼盒限量，售完即止，请提前通知顾客。', promoted],
    [-3, '高温天气发货调整', '最高气温超过35度的地区，改为傍晚发车。', sending],
    [-9, '售后照片拍摄要求', '请把全部坏果和快递面单拍在一张照片里。', claims],
    [-30, '端午假期发货安排', '5月31日至6月2日照常发货，客服9:00至18:00在线。', sending],
    [-62, '平台规则更新', '“平台规则”重新排了版，更好读了，内容没有变。', ruled],
  ] as const).map(([days, anncTitle, text, anncType], i) => ({
    id: 301 + i, anncTitle, anncContent: `<p>${text}</p>`, anncType, receiver: '0', topFlag: i ? 0 : 1, releaseTime: beginning(world).daysFrom(days, '10:00'),
    // nobody is reminded of the boxes once they can't be ordered any more
    ...(i ? {} : { until: '2025-06-20' }),
  }))

  const sort = () => void list.sort((a, b) => b.topFlag - a.topFlag || b.releaseTime.localeCompare(a.releaseTime))
  function publish(fields: Omit<Announcement, 'id'>) {
    list.unshift({ ...fields, id: Math.max(300, ...list.map((one) => one.id)) + 1 })
    sort()
  }
  return {
    list,
    /** staff see all; others what is meant for them, once it is out */
    for(peopleId: number): Announcement[] {
      const { level, isPromoteApply } = people(world).get(peopleId)
      const meant = ['0', ...(level === 2 ? ['1'] : []), ...(level === 3 ? ['2'] : []), ...(isPromoteApply ? [] : ['3'])]
      return list.filter((one) => dayOf(world.now()) <= (one.until ?? '9') && (level === 1 || (meant.includes(one.receiver) && one.releaseTime <= stamp(world.now()))))
    },
    /** a new one is out at once unless it says when */
    write(id: number | undefined, fields: Omit<Announcement, 'id'>) {
      const releaseTime = fields.releaseTime || stamp(world.now())
      const known = list.find((one) => one.id === id)
      if (known) Object.assign(known, fields, { releaseTime: fields.releaseTime || known.releaseTime })
      else publish({ ...fields, releaseTime })
      sort()
    },
    withdraw: (id: number) => void list.splice(list.findIndex((one) => one.id === id), 1),
  }
})
