import { room } from '.'
import { Refusal } from '../server/answer'
import { afterSales } from './aftersale/store'
import { beginning } from './beginning'
import { dayFrom, hoursAfter, nextMorning, stamp } from './calendar'
import { matchingOrders } from './orders/list'
import { roleOf } from './orders/order'
import { people } from './people'
import { picture } from './pictures'

interface Answer {
  by: string
  at: string
  words: string
  pictures: string[]
}
/** A report about a parcel of a member's order. */
export interface Feedback {
  id: number
  peopleId: number
  orderNo: string
  status: '处理中' | '已完结'
  /** "" while it is open */
  endTime: string
  kind: string
  words: string
  pictures: string[]
  answers: Answer[]
}
/** A complaint or a suggestion to the platform. */
export interface Advice {
  id: number
  peopleId: number
  /** 1 complaint, 2 suggestion */
  type: 1 | 2
  words: string
  at: string
  answers: Answer[]
}

export const service = '客服小郑'

/** What members tell the platform, and what it answers. */
export const feedback = room((world) => {
  const reports = new Map<number, Feedback[]>()
  const advice: Advice[] = [{
    id: 801, peopleId: 10000002, type: 2, words: '希望订单列表可以按收货城市筛选。', at: stamp(dayFrom(world, -11, '15:02:10')),
    answers: [{ by: '平台客服', at: stamp(dayFrom(world, -10, '09:30:00')), words: '感谢您的建议，我们已转给产品同事评估。', pictures: [] }],
  }]

  /** On the morning after a member wrote, somebody answers; where nothing more is said for three days, a report is settled. */
  function letTimePass() {
    const now = stamp(world.now())
    for (const one of [...reports.values()].flat()) {
      const last = one.answers.at(-1)!
      if (one.status === '已完结') continue
      if (last.by === service && stamp(hoursAfter(last.at, 72)) <= now) Object.assign(one, { status: '已完结', endTime: stamp(hoursAfter(last.at, 72)) })
      if (last.by === service || nextMorning(last.at) > now) continue
      one.answers.push({ by: service, at: nextMorning(last.at), words: '收到，已记录在这张运单上。感谢您的反馈，本次处理完结。', pictures: [] })
      Object.assign(one, { status: '已完结', endTime: nextMorning(last.at) })
    }
    for (const one of advice)
      if (!one.answers.length && nextMorning(one.at) <= now) one.answers.push({
        by: '平台客服', at: nextMorning(one.at), pictures: [],
        words: one.type === 1 ? '给您带来不便，非常抱歉。我们已转给负责的同事核实，会改进。' : '感谢您的建议，我们已转给产品同事评估。',
      })
  }

  const before = (days: number) => beginning(world).daysFrom(-days, '11:20:00')
  /** a member's first reports are about parcels of their own customers that had come by then, and that nobody claims for: one is open, one settled */
  function of(peopleId: number): Feedback[] {
    const known = reports.get(peopleId)
    if (known) {
      letTimePass()
      return known
    }
    const role = roleOf(people(world).get(peopleId))
    const sent = matchingOrders(world, peopleId, { orderStatus: '6' }).filter((one) => one.chain[0] === role && one.sendTime < before(4) && !people(world).isNewcomer(peopleId) && !afterSales(world).ofOrder(one).length).sort((a, b) => (a.sendTime < b.sendTime ? 1 : -1)).slice(0, 2)
    const made = sent.map(({ orderNo }, i): Feedback => ({
      id: peopleId * 10 + i, peopleId, orderNo, status: i ? '已完结' : '处理中', endTime: i ? before(2) : '', kind: i ? '包装破损' : '派送服务',
      words: i ? '外箱压坏了，里面的果子没事。' : '派送前没有打电话，顾客赶回家才签收。', pictures: i ? [picture('wide/纸箱-1.png')] : [],
      answers: [{
        by: service, at: before(1 + i), pictures: i ? [] : [picture('wide/快递-1.png'), picture('wide/快递-2.png')],
        words: i ? '已反馈给仓库，后续会加固外箱。' : '您好，已转告快递网点：以后派送前先打电话。请提醒顾客保持电话畅通，签收时当面检查。',
      }],
    }))
    reports.set(peopleId, made)
    letTimePass()
    return made
  }

  return {
    of,
    get(peopleId: number, id: unknown) {
      const found = of(peopleId).find((one) => one.id === Number(id))
      if (!found) throw new Refusal('E001', '反馈不存在')
      return found
    },
    answer(one: Feedback, words: string, pictures: string[]) {
      if (one.status === '已完结') throw new Refusal('E001', '该反馈已完结')
      one.answers.push({ by: people(world).get(one.peopleId).nickName, at: stamp(world.now()), words, pictures })
    },
    /** what a member has told, the oldest first */
    adviceOf(peopleId: number) {
      letTimePass()
      return advice.filter((one) => one.peopleId === peopleId)
    },
    advise: (peopleId: number, type: 1 | 2, words: string) =>
      void advice.push({ id: 801 + advice.length, peopleId, type, words, at: stamp(world.now()), answers: [] }),
  }
})
