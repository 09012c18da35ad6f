import { room } from '.'
import { Refusal } from '../server/answer'
import { bankedAt, nextMorning, stamp } from './calendar'
import { deposit, deposits } from './deposits'
import { people } from './people'
import { standing } from './people/standing'
import { subAccounts } from './people/subAccounts'
import { transfers } from './transfers'

interface Exit {
  id: number
  peopleId: number
  refundReason: string
  refundReasonDesc: string
  telephone: string
  accountName: string
  accountNo: string
  accountBank: string
  applyTime: string
  /** when the platform let them go; some days later they are gone */
  acceptedTime?: string
  /** an intern: nothing is paid back */
  isTakenOff?: true
}
export type FiledExit = Partial<Omit<Exit, 'id' | 'peopleId' | 'applyTime' | 'acceptedTime' | 'isTakenOff'>> & { id?: string | number }

/** Members who ask to leave the platform. While one is open, `standing` says so. */
export const exits = room((world) => {
  // the account was wrong: the platform waits for another one
  const all: Exit[] = [{
    id: 7, peopleId: 10000003, refundReason: '2', refundReasonDesc: '没有时间经营', telephone: '13810000003',
    accountName: '', accountNo: '', accountBank: '', applyTime: '2025-06-12 09:30:00',
  }]
  /** how the fees go back: 1 the way they came, 2 to a bank account */
  const kindOf = (peopleId: number) => (people(world).get(peopleId).memberDeadline ? 1 : 2)
  const get = (id: unknown) => {
    const found = all.find((one) => one.id === Number(id))
    if (!found) throw new Refusal('E001', '退出申请不存在')
    return found
  }
  /** the one that counts */
  const latestOf = (peopleId: number) => all.filter((one) => one.peopleId === peopleId).at(-1)

  function leave(peopleId: number, time: string) {
    standing(world).exits.delete(peopleId)
    const member = people(world).get(peopleId)
    // they work for nobody any more, and nobody goes on working for them, or buying from them
    const { of: helpersOf, workOf, remove } = subAccounts(world)
    const work = workOf(peopleId)
    if (work) remove(work.mainId, peopleId, time)
    for (const helper of helpersOf(peopleId)) remove(peopleId, helper.peopleId, time)
    Object.assign(member, { left: { time, level: member.level }, level: null, memberDeadline: null, isPromoteApply: false, isPromotePayApply: false })
    for (const one of people(world).below(peopleId)) people(world).putBelow(one, member.parentId)
  }

  return {
    get,
    kindOf,
    takeOff(peopleId: number) {
      all.push({
        id: all.length + 7, peopleId, refundReason: '', refundReasonDesc: '', telephone: '', accountName: '', accountNo: '', accountBank: '',
        applyTime: stamp(world.now()), isTakenOff: true,
      })
      standing(world).exits.set(peopleId, 2)
    },
    callBack(peopleId: number) {
      if (standing(world).exits.get(peopleId) !== 2) throw new Refusal('E001', '没有可撤销的退出申请')
      standing(world).exits.delete(peopleId)
    },
    file(peopleId: number, { id, ...given }: FiledExit) {
      if (!given.refundReason || !given.refundReasonDesc) throw new Refusal('E001', '请选择退出原因')
      if (!/^1\d{10}$/.test(given.telephone ?? '')) throw new Refusal('E001', '联系手机号不正确')
      if (kindOf(peopleId) === 2 && !given.accountNo) throw new Refusal('E001', '请选择收款账户')
      const state = standing(world).exits
      if (!id && state.has(peopleId)) throw new Refusal('E001', '退出申请已提交，请勿重复操作')
      const one = id ? get(id) : { id: all.length + 7, peopleId } as Exit
      if (one.peopleId !== peopleId) throw new Refusal('E005', '您无权操作')
      if (!id) all.push(one)
      Object.assign(one, given, { applyTime: stamp(world.now()) })
      state.set(peopleId, 2)
    },
    /** the platform lets somebody go, at once where it owes them nothing; else it pays the deposit to the account they named first */
    accept(peopleId: number, time = stamp(world.now())) {
      const one = latestOf(peopleId)!
      const { accountName, accountNo, accountBank } = one
      one.acceptedTime = time
      if (!deposits(world).giveToLeaver(peopleId, time)) return leave(peopleId, time)
      standing(world).exits.set(peopleId, 3)
      transfers(world).pay(peopleId, '保证金退还', deposit, { accountName, accountNo, accountBank }, time)
    },
    /** a morning later it does so, and once the money has arrived they are no member any more */
    letTimePass() {
      const now = stamp(world.now())
      const state = standing(world).exits
      for (const one of all) {
        if (one !== latestOf(one.peopleId)) continue
        if (state.get(one.peopleId) === 2 && nextMorning(one.applyTime) <= now) {
          if (one.isTakenOff) leave(one.peopleId, nextMorning(one.applyTime))
          else this.accept(one.peopleId, nextMorning(one.applyTime))
        }
        const paidTime = one.acceptedTime && bankedAt(one.acceptedTime)
        if (state.get(one.peopleId) === 3 && paidTime && paidTime <= now) leave(one.peopleId, paidTime)
      }
    },
  }
})
