import { beginning } from '../beginning'
import { feedback, service } from '../feedback'
import { goods } from '../goods'
import { invoiceRequests, issuedTime } from '../invoices/requests'
import { mainDistributor } from '../people'
import { picture } from '../pictures'
import { plain } from '../../server/answer'
import { toNothing, toPage, type Notification, type Teller } from './notification'

// What the platform offers to members, and what it answers them.

export const toMidsummerBox = 'https://m.velmora.example/import?id=4001&goodsType=4'

/** what was told before the world began, in each way in which a notice can point to something */
export const earlier: Teller = (world, peopleId) => {
  const told: [days: number, news: Omit<Notification, 'id' | 'createDate'>][] = [
    [-1, { type: 3, title: '夏至礼盒开始预订', summary: '6月20日截止，下单满500元减30元。', linkUrlType: 2, linkUrl: toMidsummerBox }],
    [-4, { type: 3, title: '产地直播', summary: '阳山桃园今早的采摘现场。', linkUrlType: 3, linkUrl: 'pages/live/index' }],
    [-5, { type: 3, title: '高温天气收货提示', summary: '收到后请按图检查。', linkUrlType: 4, linkUrl: ['水蜜桃/先看外箱/四角完好，没有水渍', '葡萄/再摸冰袋/还凉着就放心收'].map((words) => picture(`banner/${words}.png`)).join() }],
    [-6, { type: 3, title: '桃子怎么放得久', summary: '做法见<a href="https://journal.example/velmora/peach?from=notice">Velmora期刊</a>。', ...toNothing }],
    [-9, { type: 2, title: '顾客资料可以自己管理了', summary: '记下他们的喜好和地址，下单更快。', ...toPage('/consumerPortrayal') }],
  ]
  if (peopleId === mainDistributor && !invoiceRequests(world).get(504)!.sentTime)
    told.push([-9, { type: 2, title: '请补充开票信息', summary: '端午礼盒的发票还缺开票单位和收票地址。', ...toPage('/applyInvoice?id=504') }])
  return told.map(([days, news], i) => ({ id: 901 + i, createDate: beginning(world).daysFrom(days, '09:30'), ...news }))
}

/** the invoice that they were asked to describe */
export const invoiceIssued: Teller = (world, peopleId) => {
  const createDate = peopleId === mainDistributor && issuedTime(invoiceRequests(world).get(504)!)
  return createDate ? [{ id: 910_001, type: 2, createDate, title: '发票已开出', summary: '端午礼盒的发票已开出，点击查看。', ...toPage('/applyInvoice?id=504') }] : []
}

/** what became of a parcel that they reported */
export const reportsAnswered: Teller = (world, peopleId) =>
  feedback(world).of(peopleId).flatMap(({ id, status, answers, endTime }): Notification[] => {
    if (status === '已完结') return [{ id: id * 10 + 1, type: 3, createDate: endTime, title: '快递反馈已完结', summary: '您反馈的问题已处理完。', ...toPage(`/getFeedback?id=${id}`) }]
    const reply = answers.filter(({ by }) => by === service).at(-1)
    return reply ? [{ id: id * 10, type: 3, createDate: reply.at, title: '快递反馈有新回复', summary: '客服回复了您的反馈，请查看。', ...toPage(`/problemFeedback?id=${id}`) }] : []
  })

/** What they complained of or suggested. The answer stands in the message: there is no page for it. */
export const adviceAnswered: Teller = (world, peopleId) =>
  feedback(world).adviceOf(peopleId).flatMap(({ id, type, words, answers: [answer] }) => answer ? [{
    id: 960_000 + id, type: 3, createDate: answer.at, title: `您的${type === 1 ? '投诉' : '建议'}有新回复`,
    summary: `“${plain(words.length > 20 ? `${words.slice(0, 20)}…` : words)}”<br>${answer.by}：${answer.words}`, ...toNothing,
  }] : [])

/** goods that they wanted to be reminded of */
export const reminded: Teller = (world, peopleId) =>
  goods(world).remindersOf(peopleId).map(({ number, noticeType, time, goods: { id, goodsName, goodsType, goodsTypeNew } }) => ({
    id: 930_000_000 + number, type: 3, createDate: time, title: noticeType === 1 ? '开售提醒' : '补货提醒', summary: `${goodsName}${noticeType === 1 ? '已开售' : '已补货'}，可以下单了。`,
    // what comes week by week asks for its first day there
    ...toPage(`/import?id=${id}&goodsType=${goodsType}${goodsTypeNew ? '&goodsTypeNew=1' : ''}`),
  }))
