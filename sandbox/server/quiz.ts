import type { Sent } from '../../src/core/values/record'
import type {
  CommitResult, ExamSummary, FruitCard, OwnRanking, QuizQuestion, QuizRecord, RankedPlayer,
} from '../../src/learning/quiz/api'
import { activityBy } from '../world/activities'
import { codes } from '../world/codes'
import { people } from '../world/people'
import { picture } from '../world/pictures'
import { fruits, quiz } from '../world/quiz'
import { winnings } from '../world/winnings'
import { page, Refusal, visitor, type Answers, type Ask } from './answer'

/** players are ranked among those of their province */
const province = '浙江省'

function ownRanking({ world, peopleId, query }: Ask): Sent<OwnRanking> {
  const activityId = Number(query.activityId)
  const papers = quiz(world).of(peopleId, activityId)
  const place = quiz(world).ranking(activityId).findIndex((one) => one.peopleId === peopleId)
  return {
    totalNum: papers.length, finishNum: papers.filter(({ state }) => state === 'passed').length,
    usedTime: quiz(world).best(peopleId, activityId)?.usedTime.toString(), province: place < 0 ? null : province, ranking: place < 0 ? null : place + 1,
  }
}

const records = ({ world, peopleId, query }: Ask): Sent<QuizRecord>[] => {
  const activityId = Number(query.activityId)
  const { of, best, questions, scoreOf } = quiz(world)
  const { activityStyle } = activityBy(world, activityId)
  return page([...of(peopleId, activityId)].reverse(), query).map((one) => {
    const wrong = one.answers.findIndex((answer, i) => answer !== questions[i]!.right)
    return {
      id: one.id, number: one.number, pass: one.state === 'passed' ? 1 : 0, score: scoreOf(one), usedTime: one.usedTime, startTime: one.startTime,
      optimumRecord: best(peopleId, activityId) === one ? 1 : 0, wrongQuestionName: questions[wrong]?.name ?? null,
      rightAnswersValue: questions[wrong]?.right.split(',').map((letter) => questions[wrong]!.options['ABCDEF'.indexOf(letter)]).join('、') ?? null,
      share: one.share, lotteryUserNumberFlag: one.earnedDraw, activityStyle,
    }
  })
}

/** A quiz: questions one by one, a friend's help, what was answered, and who was fastest. */
export const quizCalls: Answers = {
  'GET /api/lotteryActivity/validate'({ world, peopleId, query }) {
    const activity = activityBy(world, query.activityId)
    const member = people(world).get(peopleId)
    if (!member.phone) throw new Refusal('E002', '请先绑定手机号')
    const sharer = people(world).find(query.sharePeopleId)
    if (sharer && sharer.peopleId !== peopleId && !winnings(world).sharerOf(peopleId, activity.id))
      winnings(world).comesThrough(peopleId, activity.id, sharer.peopleId)
  },
  'GET /api/lotteryActivity/verificationCode': ({ world, query }) => void codes(world).send('quiz', query.phone ?? ''),
  'POST /api/lotteryActivity/bindPhone'({ world, peopleId, body }) {
    const { phone, verificationCode } = body as { phone: string; verificationCode: string }
    codes(world).use('quiz', phone, verificationCode)
    people(world).bindPhone(peopleId, phone)
  },

  'GET /api/lotteryActivity/answerRankingMyQuery': ownRanking,
  'GET /api/lotteryActivity/answerRankingQuery': ({ world, query }): Sent<RankedPlayer>[] =>
    quiz(world).ranking(Number(query.activityId)).slice(0, Number(query.row)).map(({ peopleId, usedTime }, i) => {
      const { nickName, headImageUrl } = people(world).get(peopleId)
      return { peopleId: String(peopleId), nickName, headImageUrl, usedTime: String(usedTime), ranking: String(i + 1) }
    }),
  'GET /api/lotteryActivity/continueAnswerFlag': ({ world, peopleId, query }) => (quiz(world).running(peopleId, Number(query.activityId)) ? 1 : 0),
  'GET /api/lotteryActivity/getUserFruitCardNum': ({ world, peopleId }) => Math.min(fruits.length, quiz(world).of(peopleId, 55).filter(({ state }) => state === 'passed').length),
  'GET /api/lotteryActivity/fruitCard/list'({ world, peopleId }): Sent<FruitCard>[] {
    const passed = quiz(world).of(peopleId, 55).filter(({ state }) => state === 'passed').length
    return fruits.map((fruit, i) => ({
      id: i + 1, haveFlag: i < passed ? 1 : 0, miniImageUrl: picture(`solo/${encodeURIComponent(fruit)}.png`), introductionImageUrl: picture(`fruitCard/${encodeURIComponent(fruit)}.png`),
    }))
  },

  'GET /api/lotteryActivity/startAnswer': ({ world, peopleId, query }): Sent<QuizQuestion> => quiz(world).start(peopleId, Number(query.activityId)),
  'GET /api/lotteryActivity/continueAnswer'({ world, peopleId, query }): Sent<QuizQuestion> {
    const one = quiz(world).running(peopleId, Number(query.activityId))
    if (!one) throw new Refusal('E006', '没有进行中的答题')
    return quiz(world).question(one)
  },
  'GET /api/lotteryActivity/getNextQuestion'({ world, peopleId, query }): Sent<QuizQuestion> {
    const one = quiz(world).own(peopleId, query.lotteryAnswerRecordId)
    if (one.state !== 'running') throw new Refusal('E005', '本场考试已结束')
    return quiz(world).question(one)
  },
  'POST /api/lotteryActivity/commitAnswer'({ world, peopleId, body }): Partial<Sent<CommitResult>> {
    const { id, lotteryAnswerRecordId, answers } = body as { id: number; lotteryAnswerRecordId: number; answers: string }
    return quiz(world).answer(peopleId, lotteryAnswerRecordId, id, answers)
  },
  'GET /api/lotteryActivity/forHelp': ({ world, peopleId, query }): Partial<Sent<CommitResult>> => quiz(world).help(peopleId, query.lotteryAnswerRecordId, query.id),
  'GET /lotteryActivity/getAnswerRecordDetails': visitor(({ world, query }) => quiz(world).byQuestion(query.id)),

  'GET /api/lotteryActivity/getExamDetail'({ world, peopleId, query }): Sent<ExamSummary> {
    const one = quiz(world).own(peopleId, query.lotteryAnswerRecordId)
    return { paperName: activityBy(world, one.activityId).activityName, questionCount: quiz(world).questions.length, totalScore: 100 }
  },
  'GET /api/lotteryActivity/answerRecord/list': records,
  'GET /api/lotteryActivity/shareAnswerRecord': ({ world, peopleId, query }) => void (quiz(world).own(peopleId, query.id).share = 1),
  'GET /api/lotteryActivity/answerRecordDetails/List'({ world, peopleId, query }) {
    const one = quiz(world).own(peopleId, query.lotteryAnswerRecordId)
    return {
      score: quiz(world).scoreOf(one),
      list: quiz(world).questions.map(({ name, options, right }, i) => ({
        id: one.id * 100 + i + 1, questionNo: i + 1, questionName: name, score: 10, answers: one.answers[i] ?? null, rightAnswers: right,
        questionOptions: JSON.stringify(options.map((option_value, at) => ({ option_name: 'ABCDEF'[at], option_value }))),
      })),
    }
  },
}
