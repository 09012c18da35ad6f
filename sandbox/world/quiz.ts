import { dice, room } from '.'
import { Refusal } from '../server/answer'
import { activityBy, stageOf } from './activities'
import { dayFrom, hoursAfter, stamp } from './calendar'
import { people } from './people'
import { picture } from './pictures'
import { winnings } from './winnings'

/** A question as the bank keeps it; the first letter is "A". `right` as answers are sent: "A,C". */
interface Banked {
  name: string
  options: string[]
  right: string
}
const ask = (name: string, options: string, right: string): Banked => ({ name, options: options.split('|'), right })

const bank = [
  ask('水蜜桃签收后怎样保存最好？', '常温阴凉处，两天内吃完|冷冻保存|放在阳光下催熟|洗净后装袋密封', 'A'),
  ask('哪些水果适合放进冰箱冷藏？', '樱桃|香蕉|蓝莓|没熟的芒果', 'A,C'),
  ask('挑西瓜时，敲起来什么声音更熟？', '清脆的咚咚声|沉闷的噗噗声|没有声音', 'A'),
  ask('猕猴桃太硬，怎样催熟最快？', '和苹果放在一起|放进冰箱|泡在水里', 'A'),
  ask('柠檬里哪种营养最有名？', '维生素C|蛋白质|脂肪', 'A'),
  ask('下面哪些是浆果？', '葡萄|蓝莓|水蜜桃|樱桃', 'A,B'),
  ask('香蕉表皮出现小黑点，说明什么？', '已经坏了|熟透了，更甜|打过蜡', 'B'),
  ask('杨梅吃之前，用什么泡一泡最好？', '热水|淡盐水|白醋', 'B'),
  ask('哪种水果被称为“水果之王”？', '榴莲|苹果|橙子', 'A'),
  ask('买家收到坏果，先要做什么？', '拍下坏果和运单号|把坏果扔掉|给差评', 'A'),
]

/** A member's sheet, question by question. */
export interface QuizPaper {
  id: number
  peopleId: number
  activityId: number
  /** counts this member's papers */
  number: number
  /** what was answered, in the order of the bank */
  answers: string[]
  /** index of the question that waits for an answer */
  at: number
  /** the answer to that one was wrong, and a friend may help */
  isStuck: boolean
  helped: boolean
  state: 'running' | 'passed' | 'failed'
  startTime: string
  usedTime: number
  /** the right answers are told to who has shared the activity */
  share: 0 | 1
  earnedDraw: boolean
}

const points = 100 / bank.length
const letters = 'ABCDEF'
export const fruits = ['桃子', '葡萄', '樱桃', '西瓜', '柠檬', '草莓', '蓝莓', '菠萝', '芒果', '香蕉', '橙子', '猕猴桃']
/** further passed papers earn no draw */
const mostDraws = 3

/** Everybody's papers of all quizzes. */
export const quiz = room((world) => {
  const papers: QuizPaper[] = []
  const paper = (peopleId: number, activityId: number, given: Partial<QuizPaper> = {}): QuizPaper => {
    const one: QuizPaper = {
      id: 7001 + papers.length, peopleId, activityId, number: of(peopleId, activityId).length + 1, answers: [], at: 0, isStuck: false, helped: false,
      state: 'running', startTime: stamp(world.now()), usedTime: 0, share: 0, earnedDraw: false, ...given,
    }
    papers.push(one)
    return one
  }
  const of = (peopleId: number, activityId: number) => papers.filter((one) => one.peopleId === peopleId && one.activityId === activityId)

  // other players; some have tried twice
  const { int } = dice(55)
  const players = people(world).below(10000002).concat(people(world).below(10000008)).filter((_, i) => i % 4 === 0)
  for (const { peopleId } of players)
    paper(peopleId, 55, { state: 'passed', at: bank.length, answers: bank.map(({ right }) => right), usedTime: int(62, 900), startTime: stamp(dayFrom(world, -int(1, 8), '20:10')) })

  const questionId = (one: QuizPaper, index: number) => one.id * 100 + index + 1
  const scoreOf = (one: QuizPaper) => points * bank.filter(({ right }, i) => one.answers[i] === right).length
  /** a sheet is open for an hour */
  const isOver = ({ startTime, state }: QuizPaper) => state !== 'running' || hoursAfter(startTime, 1) < world.now()
  const running = (peopleId: number, activityId: number) => of(peopleId, activityId).find((one) => !isOver(one) && !one.isStuck)

  function own(peopleId: number, id: unknown): QuizPaper {
    const found = papers.find((one) => one.id === Number(id) && one.peopleId === peopleId)
    if (!found) throw new Refusal('E001', '答题记录不存在')
    return found
  }
  /** the question that waits; refuses any other */
  function waiting(peopleId: number, paperId: unknown, id: unknown): QuizPaper {
    const one = own(peopleId, paperId)
    if (isOver(one)) throw new Refusal('E005', '本场考试已结束')
    if (questionId(one, one.at) !== Number(id)) throw new Refusal('E003', '该题已作答')
    return one
  }

  function question(one: QuizPaper, index = one.at) {
    const { name, options, right } = bank[index]!
    return {
      id: questionId(one, index), lotteryAnswerRecordId: one.id, questionNo: index + 1, questionName: name, questionType: right.includes(',') ? 2 : 1,
      score: points, list: options.map((optionValue, i) => ({ optionName: letters[i]!, optionValue, close: false })),
    }
  }

  /** the present question is right, by the member or a friend */
  function goOn(one: QuizPaper) {
    one.answers[one.at] = bank[one.at]!.right
    one.at++
    one.isStuck = false
    if (one.at < bank.length) return { status: 'next', forHelp: one.helped ? 1 : 0 }
    one.state = 'passed'
    one.usedTime = Math.max(1, Math.round((world.now().getTime() - Date.parse(one.startTime.replace(' ', 'T'))) / 1000))
    const passed = of(one.peopleId, one.activityId).filter(({ state }) => state === 'passed').length
    one.earnedDraw = passed <= mostDraws
    if (one.earnedDraw) winnings(world).grant(one.peopleId, one.activityId)
    const fruit = fruits[passed - 1]
    return {
      status: 'finish', totalScore: scoreOf(one), usedTime: one.usedTime, rewardLotteryNumberLimit: passed < mostDraws ? 0 : 1,
      imageUrl: fruit && picture(`fruitCard/${encodeURIComponent(fruit)}.png`), fruitCardName: fruit && `${fruit}卡`,
    }
  }

  const best = (peopleId: number, activityId: number) =>
    of(peopleId, activityId).filter(({ state }) => state === 'passed').sort((a, b) => a.usedTime - b.usedTime)[0]

  return {
    of, own, question, best, scoreOf, running,
    questions: bank,
    start(peopleId: number, activityId: number) {
      const stage = stageOf(world, activityBy(world, activityId))
      if (stage !== 1) throw new Refusal('E001', stage ? '活动已结束' : '活动未开始')
      // who begins anew gives the last one up
      for (const one of of(peopleId, activityId)) if (one.state === 'running') one.state = 'failed'
      return question(paper(peopleId, activityId))
    },
    answer(peopleId: number, paperId: unknown, id: unknown, answers: string) {
      const one = waiting(peopleId, paperId, id)
      if (answers === bank[one.at]!.right) return goOn(one)
      one.answers[one.at] = answers
      one.usedTime = Math.round((world.now().getTime() - Date.parse(one.startTime.replace(' ', 'T'))) / 1000)
      one.isStuck = true
      if (one.helped) one.state = 'failed'
      return { status: 'false', forHelp: one.helped ? 1 : 0 }
    },
    /** A friend helps once a paper; the member who asks gets on in any case. */
    help(peopleId: number, paperId: unknown, id: unknown) {
      const one = waiting(peopleId, paperId, id)
      if (one.helped) throw new Refusal('E004', '每张试卷只能求助一次')
      one.helped = true
      return goOn(one)
    },
    /** for whoever has its id: the friend */
    byQuestion(id: unknown) {
      const one = papers.find((each) => each.id === Math.floor(Number(id) / 100))
      const index = (Number(id) % 100) - 1
      if (!one || !bank[index]) throw new Refusal('E001', '题目不存在')
      return { ...question(one, index), rightAnswers: bank[index].right }
    },
    /** who has passed, fastest first */
    ranking: (activityId: number) =>
      [...new Set(papers.filter((one) => one.activityId === activityId).map(({ peopleId }) => peopleId))]
        .flatMap((peopleId) => best(peopleId, activityId) ?? [])
        .sort((a, b) => a.usedTime - b.usedTime || a.id - b.id),
  }
})
