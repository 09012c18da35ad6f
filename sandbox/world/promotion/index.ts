import { beginAll, dice, room } from '..'
import { Refusal } from '../../server/answer'
import { applications, isWithApplicant } from '../applications'
import { dayFrom, dayOf, nextMorning, stamp } from '../calendar'
import { courses, promotionCourses } from '../courses'
import { yuan } from '../money/amounts'
import { groupsBy } from '../orders/groups'
import { people, root } from '../people'
import { salesLines } from '../sales'
import { questionBank, type Question } from './questions'

/** What was shipped in 45 days. */
export interface Shipped {
  pieces: number
  amount: number
}
/** own and brought-in shopkeepers' targets; one task that is met in both parts is enough */
export const targets = { 1: [4000, 6000], 2: [150, 200], 3: [50, 300] } as const
const tasks = [1, 2, 3] as const

/** Somebody on the way to distributor: a shopkeeper who has met a task, or who applies from outside. What they sell goes on being counted. */
export interface Road {
  peopleId: number
  assessmentId: string
  /** 1 study and exam are open, 2 exam passed, 3 materials submitted, 4 approved */
  status: 1 | 2 | 3 | 4
  completeTaskNo: 1 | 2 | 3
  assessmentApplyTime: string
  examEndTime: string
  applyUserTime: string
  peopleApplyId: string
  refuseReason: string
  /** when the platform did so, where that was in this world */
  refusedTime?: string
}

export interface Paper {
  examId: string
  peopleId: number
  startedAt: Date
  questions: Question[]
  handedIn?: { answers: string[]; score: number; isOvertime: boolean }
}

export const examSeconds = 1200
const attemptsADay = 3
/** for the way of the answers through a slow network */
const grace = 30

/** Who met a task some time ago, and how far they have come since; the rest are still at their sales. */
const begun: [peopleId: number, days: 1 | 20, status: Road['status'], refuseReason?: string][] = [
  [10000102, 1, 1], [10000104, 20, 1], [10000112, 20, 1], [10000118, 20, 2, '身份证照片不清晰'], [10000106, 20, 3],
]

export const promotion = room((world) => {
  const roads = new Map<number, Road>()
  const papers: Paper[] = []
  const ago = (days: number) => stamp(dayFrom(world, -days, '10:12:30'))

  const total = (all: Shipped[]): Shipped => ({
    pieces: all.reduce((sum, one) => sum + one.pieces, 0),
    amount: yuan(all.reduce((sum, one) => sum + one.amount, 0)),
  })
  const parts = (no: 1 | 2 | 3, own: Shipped, referred: Shipped) => {
    const unit = no === 1 ? 'amount' : 'pieces'
    return [own[unit] / targets[no][0], referred[unit] / targets[no][1]].map((part) => Math.min(1, part))
  }

  /** What members and those they brought in shipped in the 45 days up to now, or to some days ago, and the task that this meets. */
  function sold(daysAgo = 0) {
    const lines = salesLines(world, { from: dayOf(dayFrom(world, -44 - daysAgo)), to: dayOf(dayFrom(world, -daysAgo)), by: 'sendTime' })
    const bySeller = groupsBy(lines, (one) => one.chain[0]!)
    const by = (peopleId: number): Shipped => total((bySeller.get(peopleId) ?? []).map((one) => ({ pieces: one.goodsPieces, amount: one.retailAmount })))
    return (peopleId: number) => {
      const own = by(peopleId)
      const referred = people(world).referredBy(peopleId).filter(({ level }) => level).map((one) => ({ peopleId: one.peopleId, ...by(one.peopleId) }))
      const sum = total(referred)
      return { own, referred, sum, met: tasks.find((no) => parts(no, own, sum).every((part) => part === 1)) }
    }
  }

  function begin(peopleId: number, completeTaskNo: Road['completeTaskNo'], further: Partial<Road> = {}) {
    roads.set(peopleId, {
      peopleId, completeTaskNo, status: 1, assessmentId: `PA${peopleId}`, assessmentApplyTime: stamp(world.now()),
      examEndTime: '', applyUserTime: '', peopleApplyId: '', refuseReason: '', ...further,
    })
  }

  const soldBy = { 1: sold(1), 20: sold(20) }
  for (const [peopleId, days, status, refuseReason = ''] of begun) {
    const { met } = soldBy[days](peopleId)
    if (!met) continue
    const hasApplied = status > 2 || Boolean(refuseReason)
    begin(peopleId, met, {
      status, refuseReason, assessmentApplyTime: ago(days), examEndTime: status > 1 ? ago(9) : '',
      ...(hasApplied && { applyUserTime: ago(4), peopleApplyId: `PB${peopleId}` }),
    })
    if (status > 1) papers.push({
      examId: `E${papers.length + 1}`, peopleId, startedAt: dayFrom(world, -9, '10:00'), questions: questionBank.slice(0, 20),
      handedIn: { answers: [], score: 95, isOvertime: false },
    })
  }

  /** Where members stand. Whoever meets a task is on the road from then on. */
  function standings(ids: number[]) {
    const soldNow = sold()
    return ids.map((peopleId) => {
      const { own, referred, sum, met } = soldNow(peopleId)
      if (met && !roads.has(peopleId) && people(world).get(peopleId).level === 3) begin(peopleId, met)
      const road = roads.get(peopleId)
      const best = Math.max(...tasks.map((no) => parts(no, own, sum).reduce((one, other) => one + other) / 2))
      return { peopleId, road, own, referred, sum, percent: road ? 100 : best && Math.max(1, Math.floor(best * 100)) }
    })
  }

  const papersOf = (peopleId: number) => papers.filter((one) => one.peopleId === peopleId)
  const attemptsLeft = (peopleId: number) =>
    attemptsADay - papersOf(peopleId).filter(({ startedAt }) => dayOf(startedAt) === dayOf(world.now())).length
  const hasStudied = (peopleId: number) => promotionCourses.every((id) => courses(world).isFinished(peopleId, id))
  const canExam = (peopleId: number) => roads.get(peopleId)?.status === 1 && hasStudied(peopleId) && attemptsLeft(peopleId) > 0
  const canApply = (peopleId: number) => people(world).get(peopleId).identity !== null
  const paper = (peopleId: number, examId?: string) => {
    const found = papersOf(peopleId).find((one) => one.examId === examId)
    if (!found) throw new Refusal('E001', '试卷不存在')
    return found
  }

  return {
    roads,
    papers,
    standings,
    attemptsLeft,
    canExam,
    paper,
    maxScore: (peopleId: number) => Math.max(-1, ...papersOf(peopleId).map(({ handedIn }) => handedIn?.score ?? -1)),

    startExam(peopleId: number): Paper {
      if (roads.get(peopleId)?.status !== 1 || !hasStudied(peopleId)) throw new Refusal('E003', '请先完成课程学习')
      if (!canExam(peopleId)) throw new Refusal('E001', '今日考试次数已用完')
      const { next } = dice(papers.length + 7)
      const drawn = questionBank.map((question) => ({ question, at: next() })).sort((one, other) => one.at - other.at)
      const started = { examId: `E${papers.length + 1}`, peopleId, startedAt: world.now(), questions: drawn.slice(0, 20).map(({ question }) => question) }
      papers.push(started)
      return started
    },
    handIn(peopleId: number, examId: string, answers: string[]) {
      const one = paper(peopleId, examId)
      if (one.handedIn) throw new Refusal('E001', '试卷已提交，请勿重复提交')
      if (answers?.length !== one.questions.length) throw new Refusal('E001', '答案数量不正确')
      const right = one.questions.filter(({ rightAnswer }, i) => rightAnswer === answers[i]).length
      const isOvertime = world.now().getTime() - one.startedAt.getTime() > (examSeconds + grace) * 1000
      one.handedIn = { answers, score: right * 5, isOvertime }
      const road = roads.get(peopleId)!
      if (right * 5 < 90 || isOvertime || road.status !== 1) return
      Object.assign(road, { status: 2, examEndTime: stamp(world.now()) })
      if (canApply(peopleId)) this.apply(peopleId)
    },
    /** Whoever passes applies by that. The materials are those of the membership: what is missing there has to be added first. */
    apply(peopleId: number) {
      const road = roads.get(peopleId)
      if (road?.status !== 2) throw new Refusal('E001', '当前状态不能提交申请')
      if (!canApply(peopleId)) throw new Refusal('E001', '请先完成身份认证，再提交申请')
      Object.assign(road, { status: 3, refuseReason: '', applyUserTime: stamp(world.now()), peopleApplyId: `PB${peopleId}` })
      const wish = applications(world).open(peopleId)
      if (wish && isWithApplicant(wish)) applications(world).file(wish)
    },
    /** Whoever comes from outside has nothing sold yet: the papers that they send are enough. */
    applyFromOutside(peopleId: number) {
      begin(peopleId, 3, { status: 2 })
      this.apply(peopleId)
    },
    /** it has looked at the materials by the next morning */
    letTimePass(since: string) {
      for (const one of roads.values()) {
        const morning = nextMorning(one.applyUserTime > since ? one.applyUserTime : since)
        if (one.status === 3 && morning <= stamp(world.now())) this.approve(one.peopleId, morning)
      }
    },
    /** They may send better materials. */
    refuse(peopleId: number, refuseReason: string) {
      Object.assign(roads.get(peopleId)!, { status: 2, refuseReason, refusedTime: stamp(world.now()) })
      const wish = applications(world).open(peopleId)
      if (wish) applications(world).refuse(wish, refuseReason)
    },
    /** The platform makes somebody a distributor, who buys from it from then on: they leave the team they were in. */
    approve(peopleId: number, time = stamp(world.now())) {
      const road = roads.get(peopleId)
      if (road?.status !== 3) throw new Error(`${peopleId} hasn't applied`)
      beginAll(world)
      road.status = 4
      const one = people(world).get(peopleId)
      const wish = applications(world).open(peopleId)
      if (wish) applications(world).admit(wish, time)
      const rose = one.level === 3 ? { from: one.parentId, time } : null
      Object.assign(one, { level: 2, parentId: root, payFlag: 1, applyTime: one.applyTime || time, memberDeadline: null, rose })
    },
  }
})
