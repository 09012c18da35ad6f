import { room } from '..'
import { beginning } from '../beginning'
import { dayFrom, dayOf, monthAndDay, monthOf } from '../calendar'
import { contacts, sleepsSince } from '../contacts'
import { roleOf } from '../orders/order'
import { orders } from '../orders/store'
import { people } from '../people'
import { promotionTasks } from '../promotionTasks'
import { receiving } from '../receiving'
import { giftOf, welfareEarned } from '../welfare'
import { toNothing, toPage, type Notification, type Teller } from './notification'

// What comes with time: customers that stay away, and what every month brings.

/** customers who hadn't ordered for a month when the world began */
const asleep = room((world) => {
  const known = new Map<number, number>()
  function count(peopleId: number) {
    const { ownSales, linesOf, customersOf } = contacts(world)
    const boughtBy = linesOf(ownSales(peopleId, dayOf(dayFrom(world, -240))))
    return customersOf(peopleId, boughtBy).filter((one) => sleepsSince(world, boughtBy(one).at(-1)!.commitTime)).length
  }
  return (peopleId: number) => known.get(peopleId) ?? known.set(peopleId, count(peopleId)).get(peopleId)!
})
export const staysAway: Teller = (world, peopleId) => (people(world).get(peopleId).level !== 1 && asleep(world)(peopleId) ? [{
  id: 2_000_000, type: 2, createDate: beginning(world).daysFrom(-2, '09:30'), title: '营销参谋有新建议', summary: `有${asleep(world)(peopleId)}位潜在顾客：30到180天没有下单，去看看吧。`, ...toPage('/workbench'),
}] : [])

/** Whether a member's sales in a past month have unlocked tasks for the next one. */
const unlocked = room((world) => {
  const known = new Map<string, boolean>()
  return (peopleId: number, month: string) => {
    const key = `${peopleId} ${month}`
    const has = known.get(key) ?? (promotionTasks(world).accounts.has(peopleId) && promotionTasks(world).reached(peopleId, month) > 0)
    known.set(key, has)
    return has
  }
})

/** invoices, tasks and the gift for each month that has ended since the world began, and for the one before */
export const monthly: Teller = (world, peopleId) => {
  const today = dayOf(world.now())
  // whoever is above may have paid everything, and gets the invoice
  const payer = roleOf(people(world).get(peopleId))
  const invoiced = new Set(orders(world).all().filter(({ payment }) => payment?.peopleId === payer && payment.amount).map((one) => one.sendTime.slice(0, 7)))

  const told: Notification[] = []
  for (let [first] = monthOf(beginning(world).at); first <= today; [first] = monthOf(first, 1)) {
    const [counted] = monthOf(first, -1)
    const name = `${Number(counted.slice(5, 7))}月`
    const tenth = `${first.slice(0, 8)}10`
    const id = 950_000 + 10 * Number(first.slice(2, 7).replace('-', ''))
    if (invoiced.has(counted.slice(0, 7)))
      told.push({ id, type: 2, createDate: `${first} 09:30:00`, title: `${name}发票可以开了`, summary: '上月的订单，发货满7天就可以申请发票。', ...toPage('/bill') })
    if (unlocked(world)(peopleId, counted.slice(0, 7)))
      told.push({ id: id + 1, type: 2, createDate: `${first} 09:30:00`, title: `${name}推广任务可以做了`, summary: `在任务中心的“上月任务”里，${Number(first.slice(5, 7))}月24日截止，完成可得奖励。`, ...toPage('/taskCenter') })
    const reward = promotionTasks(world).earnedFor(peopleId, counted.slice(0, 7))
    if (reward) told.push({
      id: id + 4, type: 2, createDate: `${first.slice(0, 8)}28 10:00:00`, title: `${name}推广奖励已发放`,
      summary: `￥${reward.toFixed(2)}已转入您尾号为${promotionTasks(world).accounts.get(peopleId)?.accountNo.slice(-4)}的银行卡。`, ...toNothing,
    })
    const fifth = `${first.slice(0, 8)}05`
    if (fifth >= beginning(world).at && fifth <= today && welfareEarned(world, peopleId, counted.slice(0, 7))) told.push({
      id: id + 5, type: 2, createDate: `${fifth} 09:30:00`, title: `${name}达标好礼待领取`, summary: `请在${monthAndDay(tenth)}前填写收件地址，逾期视为放弃。`, ...(today < tenth ? toPage('/upgradeWelfare') : toNothing),
    })
    const to = receiving(world).namedFor(giftOf(counted), peopleId)
    if (!to) continue
    if (today < tenth) told.push({ id: id + 3, type: 2, createDate: to.namedTime, title: `${name}达标好礼的地址已登记`, summary: `将寄往${to.city}${to.area}，${to.receiver}收；10日前可以修改。`, ...toPage('/upgradeWelfare') })
    told.push({ id: id + 2, type: 2, createDate: `${tenth} 16:00:00`, title: `${name}达标好礼已发出`, summary: `寄往${to.city}${to.area}，请${to.receiver}注意查收。`, ...toNothing })
  }
  return told
}
