import type { LowerMember, Neighbour } from '../../src/team/members/api'
import type { Sent } from '../../src/core/values/record'
import { applications } from '../world/applications'
import { exits } from '../world/exits'
import { roleOf } from '../world/orders/order'
import { people, type Member } from '../world/people'
import { standing } from '../world/people/standing'
import { inconvenient, page, Refusal, said, type Answer, type Ask } from './answer'

type Standing = ReturnType<ReturnType<typeof standing>['of']>[number]
const desc = (key: (one: Standing) => number | string) => (one: Standing, other: Standing) => (key(one) < key(other) ? 1 : key(one) > key(other) ? -1 : 0)
const asc = (key: (one: Standing) => number | string) => (one: Standing, other: Standing) => desc(key)(other, one)
const idle = ({ activeDays }: Standing) => activeDays ?? Infinity
const formalOrders = [desc((one) => one.applyTime), asc(idle)]
const internOrders = [
  undefined, asc((one) => one.remainingDays ?? 0), desc((one) => one.remainingDays ?? 0), desc((one) => one.sales), asc((one) => one.sales),
  desc((one) => one.applyTime), asc(idle),
]

/** Who stands below the one who asks, or below one of their team. */
function membersBelow({ world, peopleId, query: { parentId } }: Ask): Member[] {
  const role = roleOf(people(world).get(peopleId))
  const parent = Number(parentId || role)
  if (!people(world).upwards(parent).some((one) => one.peopleId === role)) throw new Refusal('E001', '您无权查看该用户')
  return people(world).below(parent).filter((one) => !one.subId && one.level !== 1)
}
const lower = (intern: boolean): Answer => (ask): Sent<LowerMember>[] => {
  const { keyword = '', activeDaysFrom, activeDaysTo, province, city, area, order, standardStatus, expireStatus, filterActMin, lastId } = ask.query
  const word = keyword.trim()
  // below the platform stand distributors
  const level = people(ask.world).get(ask.peopleId).level === 1 ? 2 : 3
  const found = standing(ask.world).of(membersBelow(ask).filter((one) => ask.query.parentId || (one.level === level && Boolean(one.memberDeadline) === intern)))
    .filter((one) =>
      (!word || one.nickName.includes(word) || one.phone === word || String(one.peopleId) === word)
      && (!activeDaysFrom || idle(one) >= Number(activeDaysFrom)) && (!activeDaysTo || idle(one) <= Number(activeDaysTo))
      && (!filterActMin || one.activeDays !== 0)
      && (!province || one.province === province) && (!city || one.city === city) && (!area || one.area === area)
      && (!standardStatus || Number(one.sales >= (one.newRule ? 10 : 15)) === Number(standardStatus))
      && (!expireStatus || Number(one.remainingDays === 0) === Number(expireStatus)))
  const by = order ? (intern ? internOrders : formalOrders)[Number(order)] : undefined
  if (by) found.sort(by)
  if (!lastId) return page(found, ask.query)
  const from = found.findIndex((one) => String(one.peopleId) === lastId) + 1
  return found.slice(from, from + 20)
}

const see = (visible: boolean): Answer => ({ world, peopleId, body }) => {
  const one = people(world).get((body as { peopleId: number }).peopleId)
  if (one.parentId !== roleOf(people(world).get(peopleId))) throw new Refusal('E005', '不是您的下级')
  if (visible) standing(world).unseen.delete(one.peopleId)
  else standing(world).unseen.add(one.peopleId)
  return said(visible ? '设置可见成功' : '设置不可见成功')
}

/** An intern is taken off the platform, by their distributor or by themselves, or called back. */
const exit = (leaves: boolean): Answer => ({ world, peopleId, body }) => {
  const one = people(world).get((body as { peopleId: number }).peopleId)
  if (one.parentId !== peopleId && one.peopleId !== peopleId) throw new Refusal('E005', '不是您的下级')
  if (!one.memberDeadline) throw new Refusal('E001', '该掌柜不能退出')
  if (leaves && standing(world).exits.has(one.peopleId)) throw new Refusal('E001', '退出申请已提交，请勿重复操作')
  if (leaves) exits(world).takeOff(one.peopleId)
  else exits(world).callBack(one.peopleId)
  return said(leaves ? '退出申请已提交' : '已撤销退出')
}

const neighbour = ({ peopleId, nickName, headImageUrl, phone, level, applyTime }: Member): Sent<Neighbour> => ({
  peopleId, nickName, headImageUrl, phone, applyTime: applyTime || null, specialEmployedTime: level ? applyTime : null, applyStatus: level ? 1 : 0, disabledFlag: 0, applyFlag: null,
})

export const teamCalls = inconvenient({
  'GET /api/user/myLowerList': lower(false),
  'GET /api/user/myYearCardLowerList': lower(true),
  'POST /api/user/disableLower': see(false),
  'POST /api/user/enableLower': see(true),
  'GET /api/yearCard/lowerDetail'({ world, peopleId, query }): Sent<LowerMember> {
    const one = people(world).all().find((each) => `E${each.peopleId}` === query.peopleApplyId)
    if (!one || ![one.parentId, applications(world).of(one.peopleId)?.parentId].includes(roleOf(people(world).get(peopleId)))) throw new Refusal('E001', '申请不存在')
    return standing(world).of([one])[0]!
  },
  'POST /api/user/quitPlatform': exit(true),
  'POST /api/user/quitPlatform/revoke': exit(false),

  'GET /api/user/getParent'({ world, peopleId }): Sent<Neighbour> | null {
    const { level, parentId } = people(world).get(peopleId)
    const parent = people(world).find(parentId)
    // who has left orders from nobody
    return level && parent ? { ...neighbour(parent), applyFlag: standing(world).exits.get(peopleId) ?? 1 } : null
  },
  'GET /api/user/referenceToMeList'({ world, peopleId, query: { keyword } }): Sent<Neighbour>[] {
    const found = people(world).find(keyword || (people(world).get(peopleId).referrerId ?? undefined))
    return found?.level && found.peopleId !== peopleId ? [neighbour(found)] : []
  },
  'GET /api/user/referenceByMeList'({ world, peopleId, query }): Sent<Neighbour>[] {
    const rows = applications(world).broughtBy(peopleId).map((one): Sent<Neighbour> => {
      const wish = applications(world).of(one.peopleId)
      return { ...neighbour(one), applyStatus: applications(world).statusOf(one), applyTime: (one.applyTime ? applications(world).askedAt(one) : wish?.begunTime) || null, disabledFlag: wish?.entryType === 5 ? 1 : 0 }
    })
    return page(rows, query)
  },
  'POST /api/user/bindReference'({ world, peopleId, body }) {
    const me = people(world).get(peopleId)
    const referrer = people(world).get((body as { referenceId: number }).referenceId)
    if (me.referrerId) throw new Refusal('E001', '您已绑定推荐人，不能修改')
    if (referrer.peopleId === peopleId) throw new Refusal('E001', '不能绑定自己')
    if (me.level === 2 && referrer.level !== 2) throw new Refusal('E001', '经销商只能绑定其他经销商')
    if (me.level === 3 && !people(world).isOfTeam(referrer, me.parentId)) throw new Refusal('E001', '只能绑定同一团队的成员')
    me.referrerId = referrer.peopleId
    return said('绑定成功')
  },
  'POST /api/user/revokeRefundApply'({ world, peopleId }) {
    exits(world).callBack(peopleId)
    return said('已撤销退出')
  },
})
