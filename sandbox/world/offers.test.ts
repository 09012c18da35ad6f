import { expect, test } from 'vitest'
import { createWorld, passTo } from '.'
import { activities, isAnnounced, stageOf } from './activities'
import { shifted } from './feasts'
import { goods } from './goods'
import { habitsOf } from './goods/origins'
import { isInSeason } from './goods/seasons'
import { materials } from './materials'
import { shopGoods } from './memberShop'
import { messages } from './messages'
import { coupons } from './money/coupons'
import { offersOn } from './goods/offers'
import { promotionOn } from './promotionDays'
import { sources } from './sources'
import { winnings } from './winnings'

/** words that belong to a part of the year, and the months of both ends of what is called so */
const ownMonths: Record<string, number[]> = { 春日: [3, 4, 5], 夏日: [6, 7, 8], 秋日: [9, 10, 11], 冬日: [12, 1, 2], 夏至: [6], 端午: [5, 6], 中秋: [9, 10], 大暑: [7], 冬至: [12] }
function fits(name: string, ...days: string[]) {
  for (const [word, months] of Object.entries(ownMonths)) if (name.includes(word)) for (const day of days) expect(months, `${name} on ${day}`).toContain(Number(day.slice(5, 7)))
  if (name.startsWith('月底')) expect(Number(days[0]!.slice(8, 10)), name).toBeGreaterThan(23)
}

test('on every day of a year something is hot, offered and played for, and it is its time', () => {
  const world = createWorld()
  const member = 10000003
  const hot = (days: number) => goods(world).hot(days).map(({ id }) => id)
  let announced = hot(0)
  for (let day = '2025-06-18'; day < '2026-06-18'; day = shifted(day, 1)) {
    passTo(world, `${day} 09:41:00`)
    // what was promised yesterday, and nothing of it two days in a row but for what the next one is named for
    expect(hot(0), day).toEqual(announced)
    announced = hot(1)
    expect([hot(0).length, announced.length], day).toEqual([3, 3])
    expect(announced.filter((id) => hot(0).includes(id) && id !== offersOn(shifted(day, 1)).chosen[0]?.id), day).toEqual([])
    expect(hot(0).filter((id) => !isInSeason(id, day)), day).toEqual([])

    // who was invited pays less than elsewhere, and no less than whoever invites them
    for (const { goodsName, retailPrice } of Object.values(shopGoods(world)).flat()) {
      const one = goods(world).all().find((each) => each.goodsName === goodsName)!
      expect([one.specialAgentPrice, retailPrice, one.retailPrice], `${goodsName} on ${day}`).toEqual([one.specialAgentPrice, retailPrice, one.retailPrice].sort((a, b) => a - b))
    }

    expect(coupons(world).offered(member), day).not.toEqual([])
    for (const { couponName, validStart, validEnd } of coupons(world).all(member)) fits(couponName, validStart, validEnd)
    const running = activities(world).filter((one) => isAnnounced(world, one) && stageOf(world, one) === 1)
    expect(running, day).not.toEqual([])
    for (const { activityName, startTime, endTime } of running) fits(activityName, startTime, endTime)
    const { jumpAddress: jump, nodes } = promotionOn(world, day)?.plan ?? {}
    // what the calendar names the day for is among its hot goods
    if (nodes) expect(hot(0), day).toContain(offersOn(day).chosen[0]!.id)
    if (jump?.includes('luckyDraw')) expect(running.map(({ id }) => `id=${id}`)).toContain(/id=\d+/.exec(jump)![0])
  }
})

test('weeks later, messages and materials are of those days, and nothing opens what is over', () => {
  const world = createWorld()
  passTo(world, '2025-09-20 09:41:00')
  const { announcementsFor, notificationsFor } = messages(world)
  expect(announcementsFor(10000003)[0]!.anncTitle).toBe('中秋礼盒10月1日截止预订')
  expect(notificationsFor(10000002).find(({ title }) => title === '夏至礼盒开始预订')!.linkUrl).toBe('')
  expect(winnings(world).all().filter(({ winningTime, receiveStatus, auditStatus }) => winningTime < '2025-09' && receiveStatus < 1 && auditStatus !== 2)).toEqual([])
  const [newest] = materials(world).all().sort((a, b) => b.topFlag - a.topFlag || b.submitTime.localeCompare(a.submitTime))
  expect(newest!.submitTime.slice(0, 10)).toBe('2025-09-20')
  expect(sources(world).goods.all()[0]!.changed.slice(0, 7)).toBe('2025-09')
  expect(goods(world).onSale(goods(world).get(1001))).toBe(0)
})

test('prizes come from the draw that they were won in; suppliers send what grows near them', () => {
  const world = createWorld()
  for (const { activityId, prizeName } of winnings(world).all()) expect(activities(world).find(({ id }) => id === activityId)!.prizes.map((one) => one.prizeName), prizeName).toContain(prizeName)
  const near: Record<number, RegExp> = { 1: /^江苏/, 2: /^(云南|海南|广东|广西)/, 3: /^(山东|辽宁)/, 4: /^北京/ }
  for (const one of goods(world).all()) {
    expect(one.goodsOrigin, one.goodsName).toMatch(near[one.supplierId] ?? /./)
    if (/蛋|肉|带鱼/.test(one.goodsName)) expect(`${habitsOf(one.goodsName).fresh}${one.goodsDelivery}`, one.goodsName).not.toMatch(/采摘/)
  }
})
