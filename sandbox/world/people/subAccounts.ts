import { beginAll, room } from '..'
import { Refusal } from '../../server/answer'
import { applications } from '../applications'
import { stamp } from '../calendar'
import { mainDistributor, people, type Member } from '.'

interface SubAccount {
  mainId: number
  peopleId: number
  /** false while it waits for the main account's answer */
  accepted: boolean
  /** when they asked, where that was in this world */
  askedTime?: string
  /** since when, where that was in this world */
  acceptedTime?: string
  /** members below the main account that it may manage */
  manages: Set<number>
  /** what they were before: an account that is ended goes back to it */
  former?: Pick<Member, 'parentId' | 'level' | 'rose' | 'applyTime' | 'memberDeadline' | 'isPromoteApply' | 'isPromotePayApply'>
}

/** Accounts that work for a member's main account, and what each of them may do. */
export const subAccounts = room((world) => {
  let all: SubAccount[] = [
    { mainId: mainDistributor, peopleId: 10000010, accepted: true, manages: new Set([10000003, 10000004]) },
    { mainId: mainDistributor, peopleId: 10000030, accepted: false, manages: new Set() },
  ]
  /** who was refused, or whose work has ended */
  const ended: (SubAccount & { time: string })[] = []
  const get = (mainId: number, peopleId: unknown) => {
    const found = all.find((one) => one.mainId === mainId && one.peopleId === Number(peopleId))
    if (!found) throw new Refusal('E001', '子账号不存在')
    return found
  }
  return {
    /** for whom somebody works */
    workOf: (peopleId: number) => all.find((one) => one.peopleId === peopleId && one.accepted),
    ended: (peopleId: number) => ended.filter((one) => one.peopleId === peopleId),
    /** who has asked a member, whatever came of it; the first to ask first */
    askedOf: (mainId: number) => [...ended, ...all].filter((one) => one.mainId === mainId && one.askedTime).sort((a, b) => a.askedTime!.localeCompare(b.askedTime!)),
    of: (mainId: number) => all.filter((one) => one.mainId === mainId)
      .map((one) => ({ ...people(world).get(one.peopleId), mainStatus: one.accepted ? 1 : 0 })),
    /** asks each member once, until one of them agrees; nobody becomes their own, and whoever has left stays away */
    apply(mainId: number, peopleId: number) {
      if (mainId !== peopleId && !people(world).get(peopleId).left && !all.some((one) => one.peopleId === peopleId && (one.accepted || one.mainId === mainId))) all.push({ mainId, peopleId, accepted: false, askedTime: stamp(world.now()), manages: new Set() })
    },
    accept(mainId: number, peopleId: unknown) {
      const one = get(mainId, peopleId)
      beginAll(world)
      one.accepted = true
      all = all.filter((other) => other === one || other.peopleId !== one.peopleId)
      const person = people(world).get(one.peopleId)
      const { parentId, level, rose, applyTime, memberDeadline, isPromoteApply, isPromotePayApply } = person
      one.former = { parentId, level, rose, applyTime, memberDeadline, isPromoteApply, isPromotePayApply }
      const time = stamp(world.now())
      one.acceptedTime = time
      // whoever was on the way in is in
      applications(world).withdraw(one.peopleId)
      // what they sold until now stays with whoever was above them
      Object.assign(person, {
        memberDeadline: null, isPromoteApply: false, isPromotePayApply: false,
        subId: String(one.peopleId), parentId: mainId, level: people(world).get(mainId).level, applyTime: applyTime || time, rose: rose ?? { from: parentId, time },
      })
    },
    /** refuses an application, or ends an account that was accepted */
    remove(mainId: number, peopleId: unknown, time = stamp(world.now())) {
      const gone = get(mainId, peopleId)
      all = all.filter((one) => one !== gone)
      ended.push({ ...gone, time })
      const person = people(world).get(gone.peopleId)
      Object.assign(person, { subId: null, ...gone.former })
      // their distributor may have left meanwhile
      if (gone.former?.level) people(world).putBelow(person, gone.former.parentId)
    },
    /** members below the main account by name or id, 20 after `lastId`; "1": the sub-account manages them */
    lower(mainId: number, subId: unknown, keyword: string, lastId = '') {
      const { manages } = get(mainId, subId)
      return people(world).below(mainId)
        .filter((one) => !one.subId && one.peopleId > Number(lastId) && (one.nickName.includes(keyword) || String(one.peopleId).includes(keyword)))
        .slice(0, 20)
        .map(({ peopleId, nickName }) => ({ peopleId, nickName, manageFlag: manages.has(peopleId) ? '1' : '0' }))
    },
    manage(mainId: number, subId: unknown, lowerIds: number[], allowed: boolean) {
      const { manages } = get(mainId, subId)
      for (const id of lowerIds.map(Number)) if (allowed) manages.add(id); else manages.delete(id)
    },
  }
})
