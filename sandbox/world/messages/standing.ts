import { applications, deadlineOf, internship, trialEndOf } from '../applications'
import { beginning } from '../beginning'
import { dayOf, hoursAfter, monthAndDay, monthsAfter, stamp } from '../calendar'
import { deposit, deposits } from '../deposits'
import { countsSales, internships } from '../internships'
import { logistics } from '../logistics'
import { debtTo, ledger } from '../money/ledger'
import { roleOf } from '../orders/order'
import { orders } from '../orders/store'
import { people } from '../people'
import { promotion } from '../promotion'
import { subAccounts } from '../people/subAccounts'
import { transfers } from '../transfers'
import { toNothing, toPage, type Notification, type Teller } from './notification'

// Where a member stands with the platform, and who comes by them.

/** money on its way to them: each transfer tells how far it is, and what it said before is over */
export const transferred: Teller = (world, peopleId) =>
  transfers(world).of(peopleId).map(({ id, what, step, words, amount, since }) =>
    ({ id: id * 10 + step, type: 2, title: what, summary: `￥${amount.toFixed(2)}，${words}。`, createDate: since, ...toPage(`/transferDetail?transferId=${id}`) }))

/** why an application was turned down, for whoever isn't in yet */
export const refused: Teller = (world, peopleId) =>
  (applications(world).of(peopleId)?.refusals ?? []).map(({ reason, time, next }, i) => ({
    id: peopleId * 100 + i, type: 2, title: '入驻申请未通过', summary: `原因：${reason}。${next}。`, createDate: time, ...toPage('/'),
  }))

/** for whoever isn't in: what they ordered in a member's shop opens the way, a year card has to be opened, and a trial that was cancelled leaves other ways */
export const halfway: Teller = (world, peopleId) => {
  const wish = applications(world).of(peopleId)
  if (wish?.state === 'begun' && wish.entryType === 7) return [{ id: peopleId * 10 + 4, type: 2, createDate: wish.begunTime, title: '送您会员', summary: '您订购的商品已付款，点击填写资料，即可入驻。', ...toPage('/') }]
  if (wish?.state === 'passed') return [{ id: peopleId * 10 + 2, type: 2, createDate: wish.commitTime, title: '入驻申请已通过', summary: '点击开启您的店铺，实习期从开启那天算起。', ...toPage('/') }]
  if (wish?.state !== 'cancelled' || wish.entryType !== 6) return []
  return [{ id: peopleId * 10 + 8, type: 2, createDate: wish.updateDate, title: '您已取消入驻', summary: '想再次入驻，请让您认识的掌柜分享海报，用微信扫码申请；推广入驻只有一次机会。', ...toNothing }]
}

/** whoever was looked at before they were let in */
export const accepted: Teller = (world, peopleId) => {
  const { level: now, subId, applyTime } = people(world).get(peopleId)
  // who helps a distributor is none
  const level = subId ? 3 : now
  const wish = applications(world).of(peopleId)
  if (wish?.state !== 'joined' || !wish.applyTime || (![5, 8].includes(wish.entryType) && level !== 2)) return []
  const isIntern = wish.entryType === 8 && level !== 2
  const [, month, day] = monthsAfter(applyTime, internship).split('-').map(Number)
  const summary = isIntern ? `您已成为实习掌柜，现在可以为顾客下单了。请在${month}月${day}日前提交转正申请。` : level === 2 ? '您已成为经销商，可以直接向平台进货，也可以邀请掌柜加入您的团队。' : '您已成为掌柜，现在可以为顾客下单了。'
  return [{ id: peopleId * 10 + 4, type: 2, createDate: stamp(hoursAfter(applyTime, 0.001)), title: '入驻申请已通过', summary, ...toPage(isIntern ? '/promotionAssessment' : level === 2 ? '/qrc' : '/home/homeGoods') }]
}

/** in their first months: where the deposit stands, and when it can be had back */
export const depositOf: Teller = (world, peopleId) => {
  const one = people(world).get(peopleId)
  if (!deposits(world).hasPaid(one) || !people(world).isNewcomer(peopleId)) return []
  const passed = deposits(world).passedTime(peopleId)
  const { checkStatus, checkEndTime } = deposits(world).of(peopleId)!
  const told: Notification[] = [{
    id: 920_001, type: 2, createDate: stamp(hoursAfter(one.applyTime, 0.002)), title: '保证金考核开始了', ...toPage('/myEarnestMoney'),
    summary: `${monthAndDay(checkEndTime)}前卖满￥${deposit}，或推荐2位掌柜出单，即可申请退还保证金。点击查看进度。`,
  }]
  if (checkStatus === 2) told.push({ id: 920_004, type: 2, createDate: `${dayOf(hoursAfter(`${checkEndTime} 12:00:00`, 24))} 09:30:00`, title: '保证金考核已结束', summary: '您没有完成考核，保证金继续保留，退出掌柜身份时退还。', ...toPage('/myEarnestMoney') })
  if (passed) told.push({ id: 920_002, type: 2, createDate: passed, title: '保证金可以退还了', summary: '您已完成保证金考核，点击申请退还。', ...toPage('/myEarnestMoney') })
  const returned = deposits(world).returnedTime(peopleId)
  if (returned) told.push({ id: 920_003, type: 2, createDate: returned, title: '保证金已退还', summary: `￥${deposit}已原路退回，请注意查收。`, ...toPage('/myEarnestMoney') })
  return told
}

/** on trial: what they have to show, and until when */
export const onTrial: Teller = (world, peopleId) => {
  const person = people(world).get(peopleId)
  const wish = applications(world).of(peopleId)
  if (wish?.entryType !== 6 || !person.isPromoteApply) return []
  const end = trialEndOf(person)
  const told = (id: number, createDate: string, title: string, summary: string): Notification => ({ id, type: 2, createDate, title, summary, ...toPage('/promoteImage') })
  const { auditStatus, refuseReason } = wish.trial
  return [
    told(970_001, stamp(hoursAfter(person.applyTime, 0.002)), '试用期开始了', `请在${monthAndDay(end)}前上传推广图片，通过后成为正式掌柜。点击上传。`),
    // each time anew
    ...(auditStatus === 3 ? [told(Date.parse(wish.updateDate), wish.updateDate, '推广图片未通过', `原因：${refuseReason}。请在${monthAndDay(end)}前重新上传，否则试用资格将失效。`)] : []),
    ...(auditStatus ? [] : [told(970_002, `${dayOf(hoursAfter(`${end} 12:00:00`, -5 * 24))} 09:30:00`, '试用期即将结束', `您还没有上传推广图片，请在${monthAndDay(end)}前上传，否则试用资格将失效。`)]),
  ]
}

/** what the platform has advanced to their customers */
export const owed: Teller = (world, peopleId) => {
  const { amount, claim } = debtTo(world, peopleId)
  const { receiverName, goodsName } = (claim && orders(world).find(claim.orderNo)) ?? { receiverName: '顾客', goodsName: '订单' }
  const told: Notification[] = amount ? [{
    id: 950_000, type: 2, createDate: beginning(world).daysFrom(-2, '09:30'), title: '有退款待您支付',
    summary: `${receiverName}的${goodsName}，售后退款已由平台先行垫付，请支付￥${amount.toFixed(2)}。`, ...toPage('/earningpayView'),
  }] : []
  if (claim) for (const { id, time, amount: paid } of ledger(world).of(peopleId, 'debt').filter((one) => one.what === 'pay'))
    told.push({ id: 950_000_000 + id, type: 2, createDate: time, title: '垫付款已付清', summary: `${receiverName}的${goodsName}，您已支付￥${(-paid).toFixed(2)}。`, ...toPage(`/wtjDetail?id=${claim.id}`) })
  return told
}

/** what they have earned, and can't have yet */
export const unopened: Teller = (world, peopleId) => {
  const amount = people(world).get(peopleId).wallet === 3 ? 0 : ledger(world).balance(peopleId, 'wallet')
  return amount > 0 ? [{ id: 951_000, type: 2, createDate: beginning(world).daysFrom(-1, '09:30'), title: '您有收益待领取', summary: `开通余额钱包并签约后，即可提现￥${amount.toFixed(2)}。`, ...toPage('/userInfo') }] : []
}

/** whom they brought in lately, also who has left since */
export const recruited: Teller = (world, peopleId) =>
  people(world).all().filter((one) => one.referrerId === peopleId && (one.level || one.left) && !one.subId && one.applyTime > beginning(world).daysFrom(-30, '00:00')).map((one) => {
    const became = people(world).levelAt(one, one.applyTime) === 2 ? '经销商' : '掌柜'
    return { id: one.peopleId * 10, type: 2, createDate: one.applyTime, title: `新${became}入驻`, summary: `${one.nickName}通过您的推荐成为${became}，去打个招呼吧。`, ...toPage('/myRecommendation?index=1') }
  })

/** who wants to join by them */
export const applied: Teller = (world, peopleId) =>
  applications(world).sentTo(peopleId).flatMap((one) => {
    const { peopleId: id, applyTime, entryType, state, updateDate } = one
    const { nickName } = people(world).get(id)
    const isOnTrial = entryType === 6
    // the other ways in need nobody's consent; that to a trial's end is asked for once there is something to look at
    if (![5, 8].includes(entryType) && !(isOnTrial && applications(world).isUnderReview(one))) return []
    const wanted = entryType === 8 ? '掌柜' : '客户'
    const referrerId = people(world).get(id).referrerId ?? peopleId
    const until = `请在${deadlineOf(one).slice(0, 16)}前审核`
    return [{
      id: id * 10 + 1, type: 2, createDate: isOnTrial ? updateDate : applyTime, title: isOnTrial ? '试用待审核' : `新的${wanted}申请`,
      summary: isOnTrial ? `${nickName}上传了推广图片。` : `${nickName}申请成为您的${wanted}，${entryType !== 8 || referrerId === peopleId ? until : `由推荐人${people(world).get(referrerId).nickName}审核`}。`,
      // that list calls everybody a customer
      ...toPage(entryType !== 8 && ['filed', 'vouched'].includes(state) ? '/messageZongdai' : '/message'),
    }]
  })

/** whom they have to vouch for, where somebody else is above the applicant */
export const toVouchFor: Teller = (world, peopleId) =>
  applications(world).toVouchFor(peopleId).map((wish) => {
    const { nickName, level } = people(world).get(wish.peopleId)
    return {
      id: wish.peopleId * 10 + 2, type: 2, createDate: wish.applyTime, title: '新的掌柜申请', summary: `${nickName}通过您的推荐申请成为掌柜，请在${deadlineOf(wish).slice(0, 16)}前审核。`,
      ...toPage(`/myRecommendation?index=${level ? 1 : 0}`),
    }
  })

/** an intern's time runs out */
export const internshipOf: Teller = (world, peopleId) => {
  const one = people(world).get(peopleId)
  const end = one.memberDeadline
  const [due, page] = countsSales(one) ? ['完成销量考核', '/renewYearcard'] : ['提交转正申请', '/promotionAssessment']
  return end ? [{
    id: peopleId * 1000 + 700, type: 2, createDate: `${dayOf(hoursAfter(end, -14 * 24))} 09:30:00`, title: '掌柜实习期即将到期', summary: `您的实习期到${monthAndDay(end)}为止，请及时${due}，成为正式掌柜。`, ...toPage(page),
  }] : []
}

/** the end of their own time on trial, or as an intern */
export const confirmed: Teller = (world, peopleId) => {
  const wish = applications(world).of(peopleId)
  const told = (id: number, createDate: string, summary: string): Notification => ({ id: peopleId * 10 + id, type: 2, createDate, title: '您已成为正式掌柜', summary, ...toPage('/qrc') })
  const passed = internships(world).passedTime(peopleId)
  const experienced = applications(world).experienced.get(peopleId)
  return [
    ...(wish?.trial.auditStatus === 2 ? [told(2, wish.updateDate, '试用期已结束，现在可以邀请好友开店了。')] : []),
    ...(experienced ? [told(8, experienced, '体验期已结束，掌柜身份长期有效。')] : []),
    ...(passed ? [told(5, passed, '转正申请已通过，掌柜身份长期有效。')] : []),
  ]
}

/** who asks to help in somebody's shop, and what came of it */
export const helping: Teller = (world, peopleId) => {
  const { workOf, ended, askedOf } = subAccounts(world)
  const nameOf = (id: number) => people(world).get(id).nickName
  const accepted = [...ended(peopleId), workOf(peopleId)].flatMap((one) => (one?.acceptedTime ? [{ ...one, time: one.acceptedTime }] : []))
  return [
    ...accepted.map(({ mainId, time }, i): Notification => ({
      id: i ? peopleId * 1000 + 500 + i : peopleId * 10 + 7, type: 2, createDate: stamp(hoursAfter(time, 0.001)), title: '子账号申请已通过', summary: `${nameOf(mainId)}同意了您的申请，现在可以一起打理店铺。`, ...toNothing,
    })),
    ...ended(peopleId).map(({ mainId, accepted: worked, time }, i): Notification => ({
      id: peopleId * 1000 + i, type: 2, createDate: time, ...toNothing,
      ...(worked ? { title: '子账号已解除', summary: `您不再是${nameOf(mainId)}的子账号。` } : { title: '子账号申请未通过', summary: `${nameOf(mainId)}没有同意您的申请。` }),
    })),
    ...askedOf(peopleId).map(({ peopleId: id, askedTime }, i): Notification => ({
      id: peopleId * 1000 + 900 + i, type: 2, createDate: askedTime!, title: '新的子账号申请', summary: `${nameOf(id)}申请成为您的子账号。`, ...toPage('/account'),
    })),
  ]
}

/** the last that a member hears */
export const gone: Teller = (world, peopleId) => {
  const { left } = people(world).get(peopleId)
  return left ? [{ id: peopleId * 10 + 6, type: 2, createDate: left.time, title: '您已退出Velmora', summary: '钱包里的余额仍可提现，点击查看；以往的订单也仍可查看。', ...toPage('/balanceWallet') }] : []
}

/** whether a delivery by the pallet can be ordered, and until when */
export const byPallet: Teller = (world, peopleId) =>
  logistics(world).answers(peopleId).filter(({ time }) => time >= beginning(world).at).map(({ id, goodsName, time: createDate, refused, until }) => ({
    id: 960_000 + id, type: 2, createDate, title: refused ? '物流申请未通过' : '物流申请已通过', ...toPage(`/logisticsApplyDetail?id=${id}`),
    summary: refused ? `${goodsName}近期货源不足，暂不能整车发货。` : `请在${monthAndDay(until)}${until.slice(10, 16)}前下单${goodsName}。`,
  }))

/** how somebody becomes a member who came without an invitation */
export const welcomed: Teller = (world, peopleId) => {
  const createDate = people(world).cameAt(peopleId)
  return createDate && !people(world).get(peopleId).referrerId ? [{ id: peopleId * 10 + 9, type: 2, createDate, title: '欢迎来到Velmora', summary: '想成为掌柜，请您认识的掌柜在“我的 → 邀请入驻”里分享海报，用微信扫码即可申请。', ...toNothing }] : []
}

/** a shopkeeper whom the platform doesn't make a distributor yet */
export const notRisen: Teller = (world, peopleId) => {
  const { refuseReason, refusedTime } = promotion(world).roads.get(peopleId) ?? {}
  return refuseReason && refusedTime ? [{
    id: Date.parse(refusedTime), type: 2, createDate: refusedTime, title: '经销商申请未通过', summary: `原因：${refuseReason}。请完善资料后重新提交。`, ...toPage('/myUpgradeProgress'),
  }] : []
}

/** who has become a distributor: they themselves, or one of their shopkeepers */
export const risen: Teller = (world, peopleId) => {
  const role = roleOf(people(world).get(peopleId))
  return people(world).all().flatMap(({ peopleId: id, nickName, rose, subId, level, left }) => {
    if (!rose || subId || (left ?? { level }).level === 3) return []
    const told: Notification[] = []
    if (id === peopleId) told.push({ id: id * 10 + 3, type: 2, createDate: rose.time, title: '您已晋升为经销商', summary: '今后您直接向平台进货，也可以邀请掌柜加入您的团队。', ...toPage('/qrc') })
    if (rose.from === role) told.push({
      id: id * 10 + 3, type: 2, createDate: rose.time, title: '掌柜晋升为经销商', summary: `${nickName}已通过晋升，今后直接向平台进货，不再列入您的下属掌柜。`,
      ...toPage(`/upgradeDetail?assessmentId=PA${id}&peopleId=${id}`),
    })
    return told
  })
}
