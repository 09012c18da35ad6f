import { beginAll, room } from '.'
import { Refusal } from '../server/answer'
import { dayFrom, hoursAfter, monthsAfter, nextMorning, shifted, stamp } from './calendar'
import { roleOf } from './orders/order'
import { mainDistributor, people, root, type Member } from './people'
import { picture } from './pictures'
import { answersAlone } from './player'

/** What trial members show of how they spread the word. */
export interface TrialProofs {
  friendPromoteImageUrl: string[]
  buildGroupImageUrl: string[]
  groupPromoteImageUrl: string[]
}

/**
 * Somebody's wish to become a member, or to rise. The forms fill it in; referrers, distributors and the platform move it
 * on. Pending steps, referrals and the inbox are views of it.
 */
export interface Application {
  id: string
  peopleId: number
  /** as invited: 1 paid, 7 by a member's shop, 8 year card */
  presetEntryType: number
  /** as applied: also 5 for the disabled, 6 trial or promotion */
  entryType: number
  /** invited to pay a deposit, not a fee */
  byDeposit: boolean
  /** whose member they'd become, who decides; the root account for the platform itself */
  parentId: number
  /** `filed`: whoever brought them in has to look at it; `vouched`: the platform has to; `passed`: they may open it */
  state: 'begun' | 'filed' | 'vouched' | 'passed' | 'refused' | 'late' | 'joined' | 'cancelled'
  /** vouches for a year card */
  vouchers: string[]
  /** proves the right to a free entry */
  transferImageUrl: string
  remarks: string
  /** what its applicant was told each time it came to nothing, and what they can do */
  refusals: { reason: string; time: string; next: string }[]
  /** when they were invited */
  begunTime: string
  /** when they sent the form; "" until then */
  applyTime: string
  commitTime: string
  /** when it last changed; who decides on an earlier version has to look again */
  updateDate: string
  /** refused in a way that lets the applicant try again */
  isOverruled: boolean
  /** 0 nothing sent, 1 under review, 2 passed, 3 refused */
  trial: TrialProofs & { auditStatus: 0 | 1 | 2 | 3; refuseReason: string }
}

const known: [peopleId: number, presetEntryType: number, parentId: number, state: Application['state'], entryType?: number][] = [
  [10000011, 1, mainDistributor, 'filed', 5],
  [10000012, 7, mainDistributor, 'begun'],
  [10000013, 1, mainDistributor, 'begun'],
  [10000014, 8, mainDistributor, 'begun'],
  [10000038, 8, mainDistributor, 'filed'],
  [10000015, 1, root, 'begun', 6],
  [10000006, 1, mainDistributor, 'joined', 6],
]

/** months that somebody who comes by a year card has to become a regular shopkeeper */
export const internship = 3

/** Until then, whoever brought somebody in can vouch for them. */
export const deadlineOf = ({ applyTime }: Application) => stamp(hoursAfter(applyTime, 4 * 24))

/** A trial's last day. */
export const trialEndOf = ({ applyTime }: Pick<Member, 'applyTime'>) => shifted(applyTime.slice(0, 10), 30)

/** Who wants to begin as a distributor shows the platform whom they have helped: it decides as it does on shopkeepers who rise. */
const isForDistributor = ({ state, entryType }: Application) => state === 'filed' && entryType === 6

/** The form is theirs to fill in, for the first time or once more. */
export const isWithApplicant = ({ state }: Application) => ['begun', 'refused', 'late'].includes(state)

export const applications = room((world) => {
  const all = new Map<number, Application>()
  for (const [i, [peopleId, presetEntryType, parentId, state, entryType = presetEntryType]] of known.entries()) {
    const filed = stamp(dayFrom(world, state === 'joined' ? -20 : -1, state === 'joined' ? '09:20' : `${10 + i}:${20 + ((i * 17) % 40)}`))
    all.set(peopleId, {
      id: `E${peopleId}`, peopleId, presetEntryType, entryType, byDeposit: false, parentId, state, vouchers: [], remarks: '', refusals: [],
      transferImageUrl: entryType === 5 ? picture('newIcon/disabilityImgExp.png') : '',
      begunTime: stamp(hoursAfter(filed, -1.3 - 24 * (i % 4))), applyTime: state === 'begun' ? '' : filed, commitTime: '', updateDate: filed, isOverruled: false,
      trial: { friendPromoteImageUrl: [], buildGroupImageUrl: [], groupPromoteImageUrl: [], auditStatus: 0, refuseReason: '' },
    })
  }
  /** when those who had paid for a first month became regular shopkeepers */
  const experienced = new Map<number, string>()
  const change = (one: Application, fields: Partial<Application>, updateDate = stamp(world.now())) => void Object.assign(one, fields, { updateDate })
  /** Its applicant may try again, and knows why. */
  function turnDown(one: Application, state: 'refused' | 'late', reason: string, next = '请核对资料后重新提交', time = stamp(world.now())) {
    one.refusals.push({ reason, time, next })
    change(one, { state, remarks: reason, commitTime: time }, time)
  }
  /** those who have ordered enough in a member's shop: they may apply while that is paid for */
  let buyers: { peopleId: number; by: Member; paidTime: () => string }[] = []
  /** Who gets no answer in time has to apply anew. */
  function inTime() {
    const paid = buyers.filter(({ paidTime }) => paidTime())
    buyers = buyers.filter((one) => !paid.includes(one))
    for (const { peopleId, by, paidTime } of paid) invite(peopleId, by, 7, paidTime())
    for (const one of all.values())
      if (one.state === 'filed' && !isForDistributor(one) && deadlineOf(one) < stamp(world.now()))
        turnDown(one, 'late', one.entryType === 8 ? '推荐人超时未审核' : '超时未审核', `您可以重新提交，并提醒${one.entryType === 8 ? '推荐人' : '经销商'}审核`, deadlineOf(one))
    return all
  }
  const of = (peopleId: number) => inTime().get(peopleId)
  const get = (id: unknown) => {
    const found = [...inTime().values()].find((one) => one.id === String(id))
    if (!found) throw new Refusal('E001', '申请不存在')
    return found
  }
  /** what they still have to do or to wait for */
  const ifOpen = (one?: Application) => (one && !['joined', 'cancelled'].includes(one.state) ? one : undefined)
  const open = (peopleId: number) => ifOpen(of(peopleId))
  /** on trial, with pictures that somebody has to look at */
  const isUnderReview = ({ state, trial }: Application) => state === 'joined' && trial.auditStatus === 1
  function join(one: Application, time = stamp(world.now())) {
    beginAll(world)
    // pictures that somebody had still to look at are of no use any more
    change(one, { state: 'joined', commitTime: time, trial: { ...one.trial, auditStatus: 0, refuseReason: '' } }, time)
    const hasYearCard = one.entryType === 8
    const person = people(world).get(one.peopleId)
    Object.assign(person, {
      // who pays to end a trial has been here since it began
      level: 3, applyTime: person.level ? person.applyTime : time, memberDeadline: hasYearCard ? `${monthsAfter(time, internship)} 23:59:59` : null,
      isPromoteApply: one.entryType === 6,
    })
    people(world).putBelow(person, one.parentId)
  }
  /** whoever has to decide lets somebody in, or keeps who was on trial */
  function agree(one: Application, time?: string) {
    if (!isUnderReview(one)) return join(one, time)
    change(one, { trial: { ...one.trial, auditStatus: 2 } }, time)
    people(world).get(one.peopleId).isPromoteApply = false
  }
  /** somebody has scanned a member's code, or ordered enough in their shop: what they may apply for from now on. Until they have sent a form the latest code counts; who is in, or waits for an answer, stays so. */
  function invite(peopleId: number, by: Member, way: number, time = stamp(world.now())) {
    const person = people(world).get(peopleId)
    const known = ifOpen(all.get(peopleId))
    // whoever leaves is told that there is no way back
    if (person.level || person.left) return
    const isEarned = way === 7
    if (known && isEarned && ['refused', 'late'].includes(known.state)) return change(known, { presetEntryType: way })
    // what somebody has ordered enough for isn't asked of them again, and who wants to be a distributor goes on
    if (known && (known.state !== 'begun' || (!isEarned && [6, 7].includes(known.entryType)))) return
    person.referrerId = by.peopleId
    all.set(peopleId, {
      // the deposit begins with the form for everybody; the members' own channel costs nothing, as what was earned
      id: `E${peopleId}`, peopleId, presetEntryType: way === 4 ? 7 : [5, 7, 8].includes(way) ? way : 1, entryType: way, byDeposit: way === 10, parentId: by.level === 3 || by.subId ? by.parentId : roleOf(by), state: 'begun',
      vouchers: [], remarks: '', refusals: [], transferImageUrl: '', begunTime: time, applyTime: '', commitTime: '', updateDate: time, isOverruled: false,
      trial: all.get(peopleId)?.trial ?? { friendPromoteImageUrl: [], buildGroupImageUrl: [], groupPromoteImageUrl: [], auditStatus: 0, refuseReason: '' },
    })
  }
  /** The next step of an application, unless it is the played member's to take. */
  function moveOn(one: Application, time: string): boolean {
    const { state, entryType, parentId, peopleId } = one
    if (isForDistributor(one)) return false
    const answers = (who: number) => who === root || answersAlone(world, who)
    if (state === 'filed' && entryType === 8 && answers(people(world).get(peopleId).referrerId ?? root))
      change(one, { state: 'vouched', vouchers: [picture('newIcon/assessExample1.png')] }, time)
    else if (state === 'vouched' && entryType === 8) change(one, { state: 'passed', commitTime: time }, time)
    // it is theirs to open
    else if (state === 'passed' && answersAlone(world, peopleId)) join(one, time)
    else if ((isUnderReview(one) || (state === 'filed' && entryType !== 8)) && answers(parentId)) agree(one, time)
    else return false
    return true
  }

  return {
    of,
    get,
    open,
    /** how far somebody is for whoever brought them in: 0 on the way, 1 a member, 2 turned down */
    statusOf: ({ peopleId, level }: Member) => (level ? 1 : ['refused', 'late'].includes(of(peopleId)?.state ?? '') ? 2 : 0),
    /** by which way somebody has come in, as `entryType` says; undefined where that isn't on record */
    wayOf: (peopleId: number) => all.get(peopleId)?.entryType,
    isUnderReview,
    experienced,
    /** when a member sent the form by which they joined */
    askedAt({ peopleId, applyTime }: Member) {
      const sent = of(peopleId)?.applyTime
      return sent && (!applyTime || sent < applyTime) ? sent : applyTime
    },
    invite(...told: Parameters<typeof invite>) {
      inTime()
      invite(...told)
    },
    /** `paidTime`: "" until it is paid for */
    inviteOncePaid: (peopleId: number, by: Member, paidTime: () => string) => void buyers.push({ peopleId, by, paidTime }),
    /** the application that its applicant may fill in now */
    toFillIn(peopleId: number) {
      if (people(world).get(peopleId).left) throw new Refusal('E001', '您已退出Velmora，不能再次入驻')
      const one = open(peopleId)
      if (!one) throw new Refusal('E001', '您没有待提交的申请')
      if (!isWithApplicant(one)) throw new Refusal('E001', '您的申请已提交，请勿重复提交')
      return one
    },
    file: (one: Application, given: Partial<Application> = {}) =>
      change(one, { state: 'filed', remarks: '', isOverruled: false, applyTime: stamp(world.now()), ...given }),
    /** pictures of the referrer's; the platform looks at them */
    vouch(one: Application, vouchers: string[]) {
      if (one.entryType !== 8 || !['filed', 'vouched', 'refused'].includes(one.state)) throw new Refusal('E001', '该申请无需审核')
      change(one, { state: 'vouched', vouchers, remarks: '' })
    },
    /** the platform lets somebody in */
    pass: (peopleId: number) => change(of(peopleId)!, { state: 'passed', commitTime: stamp(world.now()) }),
    refuse(one: Application, remarks: string, isOverruled = false) {
      const wasOnTrial = isUnderReview(one)
      beginAll(world)
      if (wasOnTrial) change(one, { trial: { ...one.trial, auditStatus: 3, refuseReason: remarks } })
      one.isOverruled = isOverruled
      if (wasOnTrial && isOverruled) return
      turnDown(one, 'refused', remarks, wasOnTrial ? '您仍可付费入驻，或从残疾人绿色通道申请' : undefined)
      // who is refused for good has to join another way
      if (wasOnTrial) Object.assign(people(world).get(one.peopleId), { level: null, isPromoteApply: false })
    },
    agree,
    /** it isn't needed any more */
    withdraw(peopleId: number) {
      const one = open(peopleId)
      if (one) change(one, { state: 'cancelled' })
    },
    /** somebody on trial doesn't want to go on, and gets no other one */
    cancel(one: Application) {
      beginAll(world)
      change(one, { state: 'cancelled', trial: { ...one.trial, auditStatus: 3, refuseReason: '' }, isOverruled: false })
      Object.assign(people(world).get(one.peopleId), { level: null, isPromoteApply: false })
    },
    /** the platform has made somebody a distributor who came from outside */
    admit: (one: Application, time: string) => change(one, { state: 'joined', commitTime: time }, time),
    /**
     * What waits is answered on the morning after: by the platform, and by members whom nobody plays. A trial is over
     * after its days: who has shown how they spread the word stays, who hasn't may apply anew.
     */
    letTimePass(since: string) {
      const now = stamp(world.now())
      // not those of `inTime`: what was answered while days passed isn't late
      for (const one of all.values()) {
        const nextAnswer = () => nextMorning(one.updateDate > since ? one.updateDate : since)
        while (nextAnswer() <= now && moveOn(one, nextAnswer()));
        const person = people(world).get(one.peopleId)
        if (!person.isPromoteApply) continue
        const end = nextMorning(`${trialEndOf(person)} 12:00:00`)
        if (end > now) continue
        person.isPromoteApply = false
        const wasOverruled = one.trial.auditStatus === 3
        if (one.trial.auditStatus === 1) {
          change(one, { trial: { ...one.trial, auditStatus: 2 } }, end)
          continue
        }
        // another trial begins without it
        change(one, { isOverruled: false, trial: { ...one.trial, auditStatus: 0, refuseReason: '' } })
        turnDown(one, 'late', wasOverruled ? '推广图片在试用期内未通过审核' : '试用期内未上传推广图片', '您可以重新申请', end)
        person.level = null
      }
      // what somebody has paid for goes on
      for (const one of people(world).all()) {
        const end = one.isPromotePayApply && nextMorning(`${trialEndOf(one)} 12:00:00`)
        if (!end || end > now) continue
        one.isPromotePayApply = false
        experienced.set(one.peopleId, end)
      }
    },
    join,
    /** whom a member has brought in, or is on the way in; not who has given up */
    broughtBy: (peopleId: number) => people(world).referredBy(peopleId).filter((one) => one.level || open(one.peopleId)),
    /** with this member, who has to decide */
    before: (parentId: number) => [...inTime().values()].filter((one) => one.parentId === parentId && (one.state === 'filed' || isUnderReview(one))),
    /** year cards that a member has to vouch for, where somebody else is above the applicant */
    toVouchFor: (peopleId: number) => people(world).referredBy(peopleId).flatMap((one) => of(one.peopleId) ?? [])
      .filter(({ entryType, applyTime, parentId }) => entryType === 8 && applyTime && parentId !== peopleId),
    /** all that ever came to this member, the newest first among equals */
    sentTo: (parentId: number) => [...inTime().values()].reverse().filter((one) => one.parentId === parentId && one.applyTime),
  }
})
