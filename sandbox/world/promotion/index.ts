import { dice, room } from '..'
import { Refusal } from '../../server/answer'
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
export const targets = { 1: [5000, 8000], 2: [120, 200], 3: [60, 300] } as const

/** A shopkeeper who has met a task, on the way to distributor. */
export interface Road {
  peopleId: number
  assessmentId: string
  /** 0 applied, 1 study and exam are open, 2 exam passed, 3 materials submitted, 4 approved */
  status: 0 | 1 | 2 | 3 | 4
  completeTaskNo: 1 | 2 | 3
  /** what the task was met with */
  own: Shipped
  referred: (Shipped & { peopleId: number })[]
  assessmentApplyTime: string
  examEndTime: string
  applyUserTime: string
  peopleApplyId: string
  refuseReason: string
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

/** Somebody at each stage; the rest are still at their sales. */
const begun: [peopleId: number, status: Road['status'], refuseReason?: string][] = [
  [10000102, 0], [10000104, 1], [10000107, 1], [10000111, 2], [10000115, 2, '身份证照片不清晰'], [10000015, 2], [10000106, 3], [10000009, 4],
]

export const promotion = room((world) => {
  const roads = new Map<number, Road>()
  const papers: Paper[] = []
  const ago = (days: number) => stamp(dayFrom(world, -days, '10:12:30'))

  for (const [peopleId, status, refuseReason = ''] of begun) {
    const { int } = dice(peopleId)
    const sold = (id: number, pieces: number) => ({ peopleId: id, pieces, amount: yuan(pieces * (39 + int(0, 140) / 10)) })
    const brought = people(world).referredBy(peopleId).filter(({ level }) => level).map((one) => ({ ...one, part: int(3, 9) }))
    const parts = brought.reduce((all, one) => all + one.part, 0)
    const sum = int(302, 360)
    const referred = brought.map((one) => sold(one.peopleId, Math.ceil((sum * one.part) / parts)))
    const { pieces, amount } = sold(peopleId, int(61, 98))
    roads.set(peopleId, {
      peopleId, status, refuseReason, assessmentId: `PA${peopleId}`, completeTaskNo: 3, own: { pieces, amount }, referred,
      assessmentApplyTime: ago(20), examEndTime: status > 1 ? ago(9) : '', applyUserTime: status > 2 || refuseReason ? ago(4) : '',
      peopleApplyId: status > 2 || refuseReason ? `PB${peopleId}` : '',
    })
    if (status > 1) papers.push({
      examId: `E${papers.length + 1}`, peopleId, startedAt: dayFrom(world, -9, '10:00'), questions: questionBank.slice(0, 20),
      handedIn: { answers: [], score: 95, isOvertime: false },
    })
  }

  /** by seller, of the 45 days up to now */
  function shipped(): (peopleId: number) => Shipped {
    const bySeller = groupsBy(salesLines(world, { from: dayOf(dayFrom(world, -44)), to: dayOf(world.now()), by: 'sendTime' }), (one) => one.chain[0]!)
    return (peopleId) => {
      const lines = bySeller.get(peopleId) ?? []
      return {
        pieces: lines.reduce((sum, one) => sum + one.goodsPieces, 0),
        amount: yuan(lines.reduce((sum, one) => sum + one.retailAmount, 0)),
      }
    }
  }

  const total = (all: Shipped[]): Shipped => ({
    pieces: all.reduce((sum, one) => sum + one.pieces, 0),
    amount: yuan(all.reduce((sum, one) => sum + one.amount, 0)),
  })
  const parts = (no: 1 | 2 | 3, own: Shipped, referred: Shipped) => {
    const unit = no === 1 ? 'amount' : 'pieces'
    return [own[unit] / targets[no][0], referred[unit] / targets[no][1]].map((part) => Math.min(1, part))
  }

  /** Where members stand. Whoever meets a task is on the road from then on. */
  function standings(ids: number[]) {
    const sales = shipped()
    return ids.map((peopleId) => {
      const now = {
        own: sales(peopleId),
        referred: people(world).referredBy(peopleId).filter(({ level }) => level).map((one) => ({ peopleId: one.peopleId, ...sales(one.peopleId) })),
      }
      const met = ([1, 2, 3] as const).find((no) => parts(no, now.own, total(now.referred)).every((part) => part === 1))
      if (met && !roads.has(peopleId) && people(world).get(peopleId).level === 3) roads.set(peopleId, {
        peopleId, status: 1, completeTaskNo: met, assessmentId: `PA${peopleId}`, ...now,
        assessmentApplyTime: stamp(world.now()), examEndTime: '', applyUserTime: '', peopleApplyId: '', refuseReason: '',
      })
      const road = roads.get(peopleId)
      const { own, referred } = road ?? now
      const sum = total(referred)
      const best = Math.max(...([1, 2, 3] as const).map((no) => parts(no, own, sum).reduce((one, other) => one + other) / 2))
      return { peopleId, road, own, referred, sum, percent: road ? 100 : best && Math.max(1, Math.floor(best * 100)) }
    })
  }

  const papersOf = (peopleId: number) => papers.filter((one) => one.peopleId === peopleId)
  const attemptsLeft = (peopleId: number) =>
    attemptsADay - papersOf(peopleId).filter(({ startedAt }) => dayOf(startedAt) === dayOf(world.now())).length
  const hasStudied = (peopleId: number) => promotionCourses.every((id) => courses(world).isFinished(peopleId, id))
  const canExam = (peopleId: number) => roads.get(peopleId)?.status === 1 && hasStudied(peopleId) && attemptsLeft(peopleId) > 0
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
      if (right * 5 >= 90 && !isOvertime && road.status === 1) Object.assign(road, { status: 2, examEndTime: stamp(world.now()) })
    },
    /** the materials are those of the membership: nothing has to be filled in again */
    apply(peopleId: number) {
      const road = roads.get(peopleId)
      if (road?.status !== 2) throw new Refusal('E001', '当前状态不能提交申请')
      Object.assign(road, { status: 3, refuseReason: '', applyUserTime: stamp(world.now()), peopleApplyId: `PB${peopleId}` })
    },
    /** it has looked at the materials by the next morning */
    letTimePass(since: string) {
      for (const one of roads.values()) {
        const morning = nextMorning(one.applyUserTime > since ? one.applyUserTime : since)
        if (one.status === 3 && morning <= stamp(world.now())) this.approve(one.peopleId, morning)
      }
    },
    /** The platform makes somebody a distributor, who buys from it from then on: they leave the team they were in. */
    approve(peopleId: number, time = stamp(world.now())) {
      const road = roads.get(peopleId)
      if (road?.status !== 3) throw new Error(`${peopleId} hasn't applied`)
      road.status = 4
      const one = people(world).get(peopleId)
      const rose = one.level === 3 ? { from: one.parentId, time, payFlag: one.payFlag } : null
      Object.assign(one, { level: 2, parentId: root, payFlag: 1, memberDeadline: null, rose })
    },
  }
})
