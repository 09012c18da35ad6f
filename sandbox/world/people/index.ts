import { dice, room } from '..'
import { Refusal } from '../../server/answer'
import { dayFrom, stamp } from '../calendar'
import { identityOf, isMistyped, isSameNumber } from './identity'
import { member, type Identity, type Member } from './member'
import { climbers, farDistributors, goodSellers, interns, otherDistributors, shops, team, teamLeader } from './shops'
import { knownMembers, root } from './table'

export { teamLeader } from './shops'
export { mainDistributor, root } from './table'
export type { Address, Identity, Level, Member, PendingSteps } from './member'

/**
 * The members and the tree they form. Records are changed in place: `people(world).get(id).nickName = '…'`.
 * Parents (who orders from whom) and referrers (who brought whom) are two different trees.
 */
export const people = room((world) => {
  const all = new Map<number, Member>()
  const add = (one: Member) => all.set(one.peopleId, one)
  const { int, pick } = dice(11)

  knownMembers(world).forEach(add)
  for (const [id, name, realName] of [...otherDistributors, ...farDistributors])
    add(member(id, name, {
      level: 2, parentId: root, referrerId: null, payFlag: 1, applyTime: `2021-0${1 + (id % 6)}-${10 + ((id * 7) % 18)} ${10 + (id % 9)}:${10 + ((id * 13) % 50)}:00`,
      identity: { ...identityOf(realName, id), realName },
    }))
  for (const [parentId, firstId, names] of shops)
    names.split(/\s+/).forEach((name, i) =>
      add(member(firstId + i, name, {
        parentId,
        special: climbers[firstId + i] ?? '',
        referrerId: i && int(0, 2) ? firstId + int(0, i - 1) : parentId,
        payFlag: pick([0, 0, 1]),
        applyTime: stamp(dayFrom(world, -int(15, 1400), `${int(8, 20)}:${int(10, 59)}`)),
      })),
    )
  for (const [id, [days, time]] of Object.entries(interns as Record<string, [number, string]>))
    Object.assign(all.get(Number(id))!, { applyTime: stamp(dayFrom(world, days - 365, time)), memberDeadline: stamp(dayFrom(world, days, '23:59:59')) })
  add(member(teamLeader, '徽果鲜生', {
    level: 2, parentId: root, referrerId: null, payFlag: 1, applyTime: '2021-06-20 10:00:00',
    identity: { realName: '汪志远', idType: 1, idNo: '330199198109123048' },
    special: 'distributor with 25 shopkeepers and 45 customers, some busy, some quiet, some new, and three years of sales',
  }))
  team.forEach((name, i) => add(member(teamLeader + 100 + i, name, {
    parentId: teamLeader, referrerId: i % 4 ? teamLeader + 104 + i - (i % 4) : teamLeader, payFlag: i % 5 ? 0 : 1,
    applyTime: stamp(dayFrom(world, -(i * 47 + 3 + ((i * 13) % 29)), `${9 + ((i * 5) % 11)}:${10 + ((i * 17) % 50)}`)),
  })))

  // whoever has rewards for helping others, or is on the way to distributor, has brought somebody in
  for (const [referrerId, id] of [[10000004, 10000109], [10000003, 10000017], [10000022, 10000016], [10000009, 10000129], [10000111, 10000103]] as const) all.get(id)!.referrerId = referrerId
  for (const [i, id] of goodSellers.entries()) all.get(id)!.referrerId = goodSellers[i - 1] ?? all.get(id)!.parentId
  // nobody was brought in by somebody who came later
  for (const one of all.values()) {
    const referrer = all.get(one.referrerId ?? 0)
    if (!referrer || !one.applyTime || referrer.applyTime <= one.applyTime) continue
    const earlier = [...all.values()].filter(({ peopleId, parentId, applyTime }) => peopleId > 10000100 && parentId === one.parentId && applyTime < one.applyTime)
    one.referrerId = earlier[one.peopleId % earlier.length]?.peopleId ?? one.parentId
  }

  /** everybody up to this one has a life behind them */
  const lastKnown = Math.max(...all.keys())

  const find = (peopleId: number | string | undefined) => all.get(Number(peopleId))
  const get = (peopleId: number | string | undefined) => {
    const found = find(peopleId)
    if (!found) throw new Refusal('E001', '用户不存在')
    return found
  }
  const byPhone = (phone: string) => [...all.values()].find((one) => one.phone && one.phone === phone.replace(/\s/g, ''))
  function upwards(peopleId: number): Member[] {
    const chain = [get(peopleId)]
    for (let next = find(chain[0]!.parentId); next; next = find(next.parentId)) chain.push(next)
    return chain
  }
  /** what somebody was at that time: what they have ordered keeps its price */
  const levelAt = (one: Member | undefined, time: string) =>
    (one?.rose && time < one.rose.time ? 3 : one?.left && time < one.left.time ? one.left.level : one?.level) ?? null
  const below = (peopleId: number) => [...all.values()].filter((one) => one.level && one.parentId === peopleId)

  const cameAt = new Map<number, string>()

  /** Refuses what can't be somebody's paper, or is somebody else's. */
  function checkIdentity(peopleId: number, identity: Identity) {
    if (identity.idType === 1 && isMistyped(identity.idNo)) throw new Refusal('E001', '身份证号不正确，请逐位核对')
    const taken = [...all.values()].some((one) => one.peopleId !== peopleId && isSameNumber(one.identity?.idNo, identity.idNo))
    if (taken) throw new Refusal('E001', '该证件号码已被其他账号认证')
  }

  return {
    all: () => [...all.values()],
    find,
    /** refuses an id that nobody has */
    get,
    byPhone,
    /** a person who signs in for the first time and is no member yet */
    newcomer(phone: string) {
      const one = member(Math.max(...all.keys()) + 1, `用户${phone.slice(-4)}`, {
        phone, weixinNo: '', level: null, parentId: root, referrerId: null, applyTime: '', identity: null, wallet: 0,
        special: 'newcomer, by a phone number that nobody had',
      })
      add(one)
      cameAt.set(one.peopleId, stamp(world.now()))
      return one
    },

    /** when they signed in for the first time; "" for whoever was there before */
    cameAt: (peopleId: number) => cameAt.get(peopleId) ?? '',
    /** came while the world was running: what they have, they made themselves */
    isNewcomer: (peopleId: number) => peopleId > lastKnown,

    /** From whom somebody buys from now on: who has left is passed over. Above whom there is nobody but the platform, pays it. */
    putBelow(one: Member, wanted: number) {
      const parentId = upwards(wanted).find(({ left }) => !left)!.peopleId
      Object.assign(one, { parentId, payFlag: parentId === root ? 1 : one.payFlag })
    },

    /** direct members below */
    below,
    /** a distributor, or one of those directly below */
    isOfTeam: ({ peopleId, parentId }: Member, distributor: number) => [peopleId, parentId].includes(distributor),
    /** the whole team below, nearest first */
    team(peopleId: number): Member[] {
      const team = below(peopleId)
      for (const one of team) team.push(...below(one.peopleId))
      return team
    },
    /** from the member up to the platform: [member, parent, …, root] */
    upwards,
    levelAt,
    /** the distributors among whose sales one of a member's counts, the nearest first; whoever helps one of them in their name has no team */
    teamsOf: (peopleId: number) => upwards(peopleId).filter((one) => one.level === 2 && !one.subId),
    /** members that this one brought in, and who is on the way; whoever has left is nobody's any more */
    referredBy: (peopleId: number) => [...all.values()].filter((one) => one.referrerId === peopleId && (one.level || !one.left)),

    bindPhone(peopleId: number, phone: string) {
      const owner = byPhone(phone)
      if (owner && owner.peopleId !== peopleId) throw new Refusal('E001', '该手机号已绑定其他账号')
      const one = get(peopleId)
      one.phone = phone.replace(/\s/g, '')
      one.steps.toBind = false
    },
    checkIdentity,
    identify(peopleId: number, identity: Identity) {
      checkIdentity(peopleId, identity)
      get(peopleId).identity = identity
    },
  }
})
