import { room } from '.'
import { plain } from '../server/answer'
import { activities } from './activities'
import { afterSales } from './aftersale/store'
import { applications } from './applications'
import { dayFrom, dayOf, hoursAfter, monthAndDay, monthOf, stamp } from './calendar'
import { contacts, sleepsSince } from './contacts'
import { deposit, deposits } from './deposits'
import { feasts, shifted } from './feasts'
import { feedback, service } from './feedback'
import { goods } from './goods'
import { isInSeason } from './goods/seasons'
import { invoiceRequests } from './invoices/requests'
import { matchingOrders } from './orders/list'
import { roleOf } from './orders/order'
import { refunds } from './orders/refunds'
import { invitedOrders } from './memberShop'
import { owesPlatform } from './money/ledger'
import { orders } from './orders/store'
import { mainDistributor, people } from './people'
import { picture } from './pictures'
import { promotionTasks } from './promotionTasks'
import { receiving } from './receiving'
import { transfers } from './transfers'
import { giftOf } from './welfare'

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

/** What the platform announces in every year, by month and day. */
const yearly: [day: string, title: string, text: string, more?: Partial<Announcement>][] = [
  ['01-04', '年货备货提醒', '春节前两周快递较慢，请提醒顾客早下单。'],
  ['03-01', '春季发货时间', '每天17:00前付款，次日发出；遇雨顺延一天。'],
  ['07-07', '入伏发货提醒', '桃子、葡萄加冰袋发出，请提醒顾客当天签收。'],
  ['08-08', '西北瓜果到货', '硒砂瓜、哈密瓜较重，下单前请先查配送范围。', { anncType: promoted }],
  ['09-01', '秋季水果上新', '秋月梨、翠香猕猴桃已到货，猕猴桃放软再吃。', { anncType: promoted }],
  ['11-10', '降温发货调整', '发往北方的包裹加保温棉，签收后请放在室内。'],
]

/** From the beginning of a time on, what is announced in it. */
function announcedBetween(from: string, to: string): Omit<Announcement, 'id'>[] {
  const found: [day: string, title: string, text: string, more?: Partial<Announcement>][] = []
  for (let year = Number(from.slice(0, 4)); year <= Number(to.slice(0, 4)); year++) for (const [day, ...words] of yearly) found.push([`${year}-${day}`, ...words])
  for (const [feast, days] of Object.entries(feasts)) for (const day of days)
    found.push([shifted(day, -12), `${feast}假期发货安排`, feast === '春节' ? `${monthAndDay(shifted(day, -4))}至${monthAndDay(shifted(day, 5))}快递停运，暂停发货。` : '节日期间照常发货，客服9:00至18:00在线。'])
  for (const moon of feasts.中秋) found.push([shifted(moon, -20), `中秋礼盒${monthAndDay(shifted(moon, -5))}截止预订`, '礼盒限量，售完即止，请提前通知顾客。', { anncType: promoted, topFlag: 1, until: shifted(moon, -5) }])
  return found.map(([day, anncTitle, text, more]) => ({ anncTitle, anncContent: `<p>${text}</p>`, anncType: sending, receiver: '0', topFlag: 0 as const, releaseTime: `${day} 10:00:00`, ...more }))
    .filter(({ releaseTime }) => releaseTime > from && releaseTime <= to)
}

const midsummerBox = 4001
const toMidsummerBox = `https://m.velmora.example/import?id=${midsummerBox}&goodsType=4`

export interface Notification {
  id: number
  /** 1 orders, 2 members, 3 other */
  type: 1 | 2 | 3
  title: string
  summary: string
  createDate: string
  /** 1 in the app, 2 web page, 3 mini program, 4 pictures */
  linkUrlType: 1 | 2 | 3 | 4 | null
  linkUrl: string
}

/** What reaches a member besides orders and applications: announcements and notices. */
export const messages = room((world) => {
  const began = world.now().getTime()
  /** what happened so many days before the world began, whatever day it is by now */
  const before = (days: number, time: string) => stamp(dayFrom({ ...world, now: () => new Date(began) }, days, time))
  const announcements: Announcement[] = ([
    [-1, '夏至礼盒6月20日截止预订', '礼盒限量，售完即止，请提前通知顾客。', promoted],
    [-3, '高温天气发货调整', '最高气温超过35度的地区，改为傍晚发车。', sending],
    [-9, '售后照片拍摄要求', '请把全部坏果和快递面单拍在一张照片里。', claims],
    [-30, '端午假期发货安排', '5月31日至6月2日照常发货，客服9:00至18:00在线。', sending],
    [-62, '平台规则更新', '请在“平台规则”中查看新的下单规则。', ruled],
  ] as const).map(([days, anncTitle, text, anncType], i) => ({
    id: 301 + i, anncTitle, anncContent: `<p>${text}</p>`, anncType, receiver: '0', topFlag: i ? 0 : 1, releaseTime: before(days, '10:00'),
    // nobody is reminded of the boxes once they can't be ordered any more
    ...(i ? {} : { until: '2025-06-20' }),
  }))
  let announcedUntil = stamp(new Date(began))
  function announce() {
    const now = stamp(world.now())
    if (now <= announcedUntil) return
    for (const one of announcedBetween(announcedUntil, now)) publish(one)
    announcedUntil = now
  }
  function publish(fields: Omit<Announcement, 'id'>) {
    announcements.unshift({ ...fields, id: Math.max(300, ...announcements.map((one) => one.id)) + 1 })
    inOrder()
  }
  const inOrder = () => void announcements.sort((a, b) => b.topFlag - a.topFlag || b.releaseTime.localeCompare(a.releaseTime))
  const read = new Set<string>()
  const key = (peopleId: number, kind: 'announcement' | 'notification', id: number) => `${peopleId} ${kind} ${id}`
  const greeted = new Set<number>()

  /** the member's parcels that have left, newest first */
  function sentTo(peopleId: number): Notification[] {
    return matchingOrders(world, peopleId, { orderStatus: '6' })
      .sort((a, b) => (a.sendTime < b.sendTime ? 1 : -1))
      .slice(0, 40)
      .map((one) => ({
        id: one.id, type: 1, title: '订单已发货', summary: `${one.receiverName}的${one.goodsName}已发出，请留意物流。`, createDate: one.sendTime,
        linkUrlType: 1, linkUrl: `/orderDetailView?orderNo=${one.orderNo}&peopleId=${peopleId}`,
      }))
  }
  /** refunds since the world began: whoever has to agree hears of them, and whoever gets money back */
  function refundsFor(peopleId: number): Notification[] {
    const role = roleOf(people(world).get(peopleId))
    return refunds(world).all().flatMap(({ id, orderNo, state, waitsFor, applyTime, paidBack }) => {
      const { receiverName, goodsName } = orders(world).find(orderNo)!
      const about = { type: 1 as const, linkUrlType: 1 as const, linkUrl: `/orderDetailView?orderNo=${orderNo}&peopleId=${peopleId}` }
      const what = `${receiverName}的${goodsName}`
      const isTold = (time: string) => time >= stamp(new Date(began)) || !refunds(world).isPast(id)
      return [
        ...(state === 1 && waitsFor[0] === role && isTold(applyTime) ? [{ ...about, id: id * 1000, title: '退款申请待处理', summary: `${what}申请退款，请处理。`, createDate: applyTime }] : []),
        ...(paidBack[role] && isTold(paidBack[role]) ? [{ ...about, id: id * 1000 + 1, title: '退款成功', summary: `${what}已退款。`, createDate: paidBack[role] }] : []),
      ]
    })
  }
  /** orders that came to nothing where a member had passed them up, or because they didn't pay in time: their customer still waits */
  function lostAbove(peopleId: number): Notification[] {
    const role = roleOf(people(world).get(peopleId))
    return orders(world).all().filter(({ lapsed, chain }) => lapsed && (chain.slice(0, -1).includes(role) || (lapsed === 'late' && chain[0] === role))).map(({ id, orderNo, lapsed, receiverName, goodsName, invalidDate, operations }) => {
      const what = `${receiverName}的${goodsName}`
      const { operateTime, operatorName } = operations.at(-1)!
      const [title, summary, createDate] = lapsed === 'late' ? ['订单已失效', `${what}没有按时付款，请重新下单。`, invalidDate]
        : lapsed === 'returned' ? ['订单已退回', `${operatorName}退回了${what}。`, operateTime] : ['订单已取消', `${operatorName}取消了${what}。`, operateTime]
      return { id, type: 1 as const, title, summary, createDate, linkUrlType: 1 as const, linkUrl: `/orderDetailView?orderNo=${orderNo}&peopleId=${peopleId}` }
    }).filter(({ createDate }) => createDate >= stamp(new Date(began)))
  }
  /** what became of the member's own claims */
  function settledClaims(peopleId: number): Notification[] {
    const role = roleOf(people(world).get(peopleId))
    return afterSales(world).all()
      .filter(({ state, chain, endTime }) => chain[0] === role && (state === 'done' || state === 'refused') && endTime >= stamp(new Date(began)))
      .map(({ id, state, orderNo, afterSaleType, endTime }) => {
        const { receiverName, goodsName } = orders(world).find(orderNo)!
        return {
          id: id * 1000 + 2, type: 1, title: state === 'done' ? '售后已完结' : '售后未通过', summary: `${receiverName}的${goodsName}，处理结果请查看。`, createDate: endTime,
          linkUrlType: 1, linkUrl: `/${afterSaleType === 1 ? 'wtj' : 'lpj'}Detail?id=${id}`,
        }
      })
  }
  const unlocked = new Map<string, boolean>()
  /** whether the sales of a past month have unlocked tasks */
  function hasTasks(peopleId: number, month: string) {
    const key = `${peopleId} ${month}`
    const has = unlocked.get(key) ?? promotionTasks(world).reached(peopleId, month) > 0
    unlocked.set(key, has)
    return has
  }
  const counted = new Map<number, { at: string; count: number; since: string }>()
  /** how many of a member's customers haven't ordered for a month, and since when there are so many */
  function asleep(peopleId: number) {
    const at = `${dayOf(world.now())} ${orders(world).all().length}`
    const known = counted.get(peopleId)
    if (known?.at === at) return known
    const { ownSales, linesOf, customersOf } = contacts(world)
    const boughtBy = linesOf(ownSales(peopleId, dayOf(dayFrom(world, -180))))
    const last = customersOf(peopleId, boughtBy).map((one) => boughtBy(one).at(-1)!.commitTime).filter((time) => sleepsSince(world, time)).sort()
    const since = last.length ? shifted(last.at(-1)!.slice(0, 10), 31) : ''
    // what was said on that day stays, whoever has ordered since
    const found = { at, count: known?.since === since ? known.count : last.length, since }
    counted.set(peopleId, found)
    return found
  }
  /** what else has happened lately, in each way in which a notice can point to something */
  function newsFor(peopleId: number): Notification[] {
    const news: [days: number, type: 2 | 3, title: string, summary: string, linkUrlType: Notification['linkUrlType'], linkUrl: string][] = [
      // after its last day there is nothing to be opened
      [-1, 3, '夏至礼盒开始预订', '6月20日截止，下单满500元减30元。', ...(isInSeason(midsummerBox, dayOf(world.now())) ? [2, toMidsummerBox] as const : [null, ''] as const)],
      [-4, 3, '产地直播', '阳山桃园今早的采摘现场。', 3, 'pages/live/index'],
      [-5, 3, '高温天气收货提示', '收到后请按图检查。', 4, ['水蜜桃/先看外箱/四角完好，没有水渍', '葡萄/再摸冰袋/还凉着就放心收'].map((words) => picture(`banner/${words}.png`)).join()],
      [-6, 3, '桃子怎么放得久', '做法见<a href="https://journal.example/velmora/peach?from=notice">Velmora期刊</a>。', null, ''],
      [-9, 2, '顾客资料可以自己管理了', '记下他们的喜好和地址，下单更快。', 1, '/consumerPortrayal'],
      ...(peopleId === mainDistributor && invoiceRequests(world).get(504)!.commitFlag ? [[-9, 2, '请补充开票信息', '端午礼盒的发票还缺开票单位和收票地址。', 1, '/applyInvoice?id=504'] as (typeof news)[number]] : []),
    ]
    const { level = null, applyTime = '' } = people(world).find(peopleId) ?? {}
    // each transfer tells how far it is: what it said before is over
    const paid: Notification[] = transfers(world).of(peopleId).map(({ id, what, step, words, amount, since }) =>
      ({ id: id * 10 + step, type: 2, title: what, summary: `￥${amount.toFixed(2)}，${words}。`, createDate: since, linkUrlType: 1, linkUrl: `/transferDetail?transferId=${id}` }))
    // who isn't in yet hears of their application alone, and who has left of the money that comes back
    if (!level) return [...paid, ...(applications(world).of(peopleId)?.refusals ?? []).map(({ reason, time }, i): Notification => ({
      id: peopleId * 100 + i, type: 2, title: '入驻申请未通过', summary: `原因：${reason}。请核对资料后重新提交。`, createDate: time, linkUrlType: 1, linkUrl: '/',
    }))]
    const all = news.map(([days, type, title, summary, linkUrlType, linkUrl], i) => ({
      id: 901 + i, type, title, summary, linkUrlType, linkUrl, createDate: before(days, '09:30'),
    }))
    const tell = (id: number, type: 2 | 3, createDate: string, title: string, summary: string, linkUrl: string) =>
      void all.push({ id, type, title, summary, linkUrlType: 1, linkUrl, createDate })
    // what the member has told the platform, and who comes by them
    for (const { id, status, answers, endTime } of feedback(world).of(peopleId)) {
      const reply = answers.filter(({ by }) => by === service).at(-1)
      if (status === '已完结') tell(id * 10 + 1, 3, endTime, '快递反馈已完结', '您反馈的问题已处理完。', `/getFeedback?id=${id}`)
      else if (reply) tell(id * 10, 3, reply.at, '快递反馈有新回复', '客服回复了您的反馈，请查看。', `/problemFeedback?id=${id}`)
    }
    // the answer stands in the message: there is no page for it
    for (const { id, type, words, answers: [answer] } of feedback(world).adviceOf(peopleId))
      if (answer) all.push({
        id: 960_000 + id, type: 3, title: `您的${type === 1 ? '投诉' : '建议'}有新回复`, summary: `“${plain(words.length > 20 ? `${words.slice(0, 20)}…` : words)}”<br>${answer.by}：${answer.words}`,
        linkUrlType: null, linkUrl: '', createDate: answer.at,
      })
    for (const { id, goodsName, goodsType, noticeType, time } of goods(world).remindersOf(peopleId))
      tell(930_000 + 10 * id + noticeType!, 3, time, noticeType === 1 ? '开售提醒' : '补货提醒', `${goodsName}${noticeType === 1 ? '已开售' : '已补货'}，可以下单了。`, `/import?id=${id}&goodsType=${goodsType}`)
    for (const { id, hostId, name, amount, time } of invitedOrders(world))
      if (hostId === peopleId) tell(940_000 + id, 2, time, '有人通过您的邀请下单', `${name}应向您转账￥${amount.toFixed(2)}。请收到款后再付款发货。`, '/order')
    // in their first months: where the deposit stands, and when it can be had back
    if (deposits(world).hasPaid(people(world).get(peopleId)) && people(world).isNewcomer(peopleId)) {
      tell(920_001, 2, stamp(hoursAfter(applyTime, 0.1)), '保证金考核开始了', `三个月内卖满￥${deposit}，或推荐2位掌柜出单，即可申请退还保证金。点击查看进度。`, '/myEarnestMoney')
      const passed = deposits(world).passedTime(peopleId)
      if (passed) tell(920_002, 2, passed, '保证金可以退还了', '您已完成保证金考核，点击申请退还。', '/myEarnestMoney')
    }
    const owed = owesPlatform(world, peopleId)
    if (owed > 0) tell(950_000, 2, before(-2, '09:30'), '有退款待您支付', `顾客的售后退款已由平台先行垫付，请支付￥${owed.toFixed(2)}。如有疑问请联系客服。`, '/earningpayView')
    const { count, since } = level === 1 ? { count: 0, since: '' } : asleep(peopleId)
    if (count) tell(2_000_000 + Number(since.slice(2).replaceAll('-', '')), 2, `${since} 09:30:00`, '营销参谋有新建议', `${count}位顾客超过30天未下单，去看看吧。`, '/workbench')
    for (const one of people(world).referredBy(peopleId))
      if (one.level && one.applyTime > before(-30, '00:00')) tell(one.peopleId * 10, 2, one.applyTime, '新掌柜入驻', `${one.nickName}通过您的推荐成为掌柜，去打个招呼吧。`, '/myRecommendation?index=1')
    for (const { peopleId: id, applyTime: time, entryType, state } of applications(world).sentTo(peopleId)) {
      const wanted = entryType === 8 ? '掌柜' : '客户'
      tell(id * 10 + 1, 2, time, `新的${wanted}申请`, `${people(world).get(id).nickName}申请成为您的${wanted}。`, ['filed', 'vouched'].includes(state) ? '/messageZongdai' : '/message')
    }
    const wish = applications(world).of(peopleId)
    if (wish?.trial.auditStatus === 2) tell(peopleId * 10 + 2, 2, wish.updateDate, '您已成为正式掌柜', '试用期已结束，现在可以邀请好友开店了。', '/qrc')
    for (const { peopleId: id, nickName, rose } of people(world).all().filter((one) => !one.subId)) {
      if (rose && id === peopleId) tell(id * 10 + 3, 2, rose.time, '您已晋升为经销商', '今后您直接向平台进货，也可以邀请掌柜加入您的团队。', '/qrc')
      if (rose?.from === roleOf(people(world).get(peopleId))) tell(id * 10 + 3, 2, rose.time, '掌柜晋升为经销商', `${nickName}已通过晋升，今后直接向平台进货，不再列入您的下属掌柜。`, `/upgradeDetail?assessmentId=PA${id}&peopleId=${id}`)
    }
    // what comes with every month: invoices, tasks, a new wheel
    const today = dayOf(world.now())
    const months = (Number(today.slice(0, 4)) - new Date(began).getFullYear()) * 12 + Number(today.slice(5, 7)) - new Date(began).getMonth() - 1
    const payer = roleOf(people(world).get(peopleId))
    const invoiced = new Set(orders(world).all().filter((one) => one.payment?.peopleId === payer).map((one) => one.sendTime.slice(0, 7)))
    for (let month = 0; month <= months; month++) {
      const [first] = monthOf(dayOf(new Date(began)), month)
      const id = 950_000 + 10 * Number(first.slice(2, 7).replace('-', ''))
      // whoever is above may have paid everything, and gets the invoice
      if (invoiced.has(monthOf(first, -1)[0].slice(0, 7))) all.push({ id, type: 2, title: `${Number(first.slice(5, 7)) - 1 || 12}月发票可以开了`, summary: '上月的订单可以申请发票。', linkUrlType: 1, linkUrl: '/bill', createDate: `${first} 09:30:00` })
      const [counted] = monthOf(first, -1)
      // the sales of a month unlock tasks for the next one
      if (promotionTasks(world).accounts.has(peopleId) && hasTasks(peopleId, counted.slice(0, 7)))
        all.push({ id: id + 1, type: 2, title: `${Number(counted.slice(5, 7))}月推广任务可以做了`, summary: '在任务中心的“上月任务”里，24日截止，完成可得奖励。', linkUrlType: 1, linkUrl: '/taskCenter', createDate: `${first.slice(0, 8)}10 09:30:00` })
      const to = receiving(world).namedFor(giftOf(counted), peopleId)
      if (to && today < `${first.slice(0, 8)}10`) tell(id + 3, 2, to.namedTime, `${Number(counted.slice(5, 7))}月达标好礼的地址已登记`, `将寄往${to.city}${to.area}，${to.receiver}收；10日前可以修改。`, '/upgradeWelfare')
      if (to) all.push({ id: id + 2, type: 2, title: `${Number(counted.slice(5, 7))}月达标好礼已发出`, summary: `寄往${to.city}${to.area}，请${to.receiver}注意查收。`, linkUrlType: null, linkUrl: '', createDate: `${first.slice(0, 8)}10 16:00:00` })
    }
    for (const { id, activityName, startTime, endTime } of activities(world))
      if (id > 100 && activityName.endsWith('转盘')) all.push({ id: 970_000 + id, type: 3, title: `${activityName}开始了`, summary: `人人3次机会，${monthAndDay(endTime)}截止。`, linkUrlType: 1, linkUrl: `/luckyDraw?id=${id}`, createDate: startTime.replace('00:00:00', '09:30:00') })
    const told = [...all, ...paid].filter((one) => one.createDate <= stamp(world.now()))
    // nobody hears of what was before them
    return told.filter((one) => one.createDate > applyTime)
  }
  const allFor = (peopleId: number) =>
    [...sentTo(peopleId), ...refundsFor(peopleId), ...lostAbove(peopleId), ...settledClaims(peopleId), ...newsFor(peopleId)].sort((a, b) => (a.createDate < b.createDate ? 1 : -1))
  function welcome(peopleId: number) {
    if (greeted.has(peopleId)) return
    greeted.add(peopleId)
    // whoever has been here for a while has read the older ones
    announcements.slice(3).forEach((one) => read.add(key(peopleId, 'announcement', one.id)))
    // an applicant has only one thing to hear of, and hasn't yet
    if (people(world).find(peopleId)?.level) sentTo(peopleId).slice(8).concat(newsFor(peopleId)).forEach((one) => read.add(key(peopleId, 'notification', one.id)))
  }
  const withStatus = <T extends { id: number }>(peopleId: number, kind: 'announcement' | 'notification', rows: T[]) => {
    welcome(peopleId)
    return rows.map((one) => ({ ...one, viewStatus: read.has(key(peopleId, kind, one.id)) ? 1 : 0 }))
  }
  /** staff see all; others what is meant for them, once it is out */
  function announcementsFor(peopleId: number) {
    const { level, isPromoteApply } = people(world).get(peopleId)
    const meant = ['0', ...(level === 2 ? ['1'] : []), ...(level === 3 ? ['2'] : []), ...(isPromoteApply ? [] : ['3'])]
    announce()
    const shown = announcements.filter((one) => dayOf(world.now()) <= (one.until ?? '9') && (level === 1 || (meant.includes(one.receiver) && one.releaseTime <= stamp(world.now()))))
    return withStatus(peopleId, 'announcement', shown)
  }
  const notificationsFor = (peopleId: number) => withStatus(peopleId, 'notification', allFor(peopleId))

  return {
    announcements,
    announcementsFor,
    notificationsFor,
    /** a new one is out at once unless it says when */
    write(id: number | undefined, fields: Omit<Announcement, 'id'>) {
      const releaseTime = fields.releaseTime || stamp(world.now())
      const known = announcements.find((one) => one.id === id)
      if (known) Object.assign(known, fields, { releaseTime: fields.releaseTime || known.releaseTime })
      else publish({ ...fields, releaseTime })
      inOrder()
    },
    withdraw: (id: number) => void announcements.splice(announcements.findIndex((one) => one.id === id), 1),
    read: (peopleId: number, kind: 'announcement' | 'notification', id: number) => void read.add(key(peopleId, kind, id)),
    unread(peopleId: number) {
      const count = (rows: { viewStatus: number }[]) => rows.filter((one) => !one.viewStatus).length
      return {
        announcements: count(announcementsFor(peopleId)),
        notifications: count(notificationsFor(peopleId)),
      }
    },

    /** the line that runs through the personal centre, and the one above it */
    notices: [
      { noticeTitle: '《Velmora用户协议》', noticeType: '6', typeId: '7' },
      { noticeTitle: '《Velmora平台规则》', noticeType: '1', typeId: '5' },
    ],
    get noticeBar() {
      return isInSeason(midsummerBox, dayOf(world.now())) ? [{ advertisingSpaceCopywriting: '夏至礼盒开始预订，6月20日截止', jumpAddressUrl: toMidsummerBox }] : []
    },
  }
})
