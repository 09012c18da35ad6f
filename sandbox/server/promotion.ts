import type { Climber, StageCounts, StudyStatus, TaskProgress } from '../../src/team/upgrade/api'
import type { ExamPaper, ScoreSheet } from '../../src/team/upgrade/exam/api'
import type { Internship as Proofs } from '../../src/team/upgrade/intern/api'
import type { Sent } from '../../src/core/values/record'
import { contacts } from '../world/contacts'
import { internships } from '../world/internships'
import { roleOf } from '../world/orders/order'
import { people, type Member } from '../world/people'
import { picture } from '../world/pictures'
import { courses, promotionCourses } from '../world/courses'
import { examSeconds, promotion, targets } from '../world/promotion'
import { uploads } from '../world/uploads'
import { inconvenient, Refusal, said, type Ask } from './answer'

/** Whose road is asked for: the member's own, or one below them by any of its names. */
function wanted({ world, peopleId, query: { assessmentId, peopleApplyId, peopleId: other } }: Ask): number {
  if (!assessmentId && !peopleApplyId && !other) return peopleId
  const road = [...promotion(world).roads.values()].find((one) => one.assessmentId === assessmentId || (peopleApplyId && one.peopleApplyId === peopleApplyId))
  if (!road && !other) throw new Refusal('E001', '考核记录不存在')
  const id = road?.peopleId ?? Number(other)
  const me = people(world).get(peopleId)
  const isAbove = people(world).upwards(id).some((one) => one.peopleId === roleOf(me)) || people(world).get(id).rose?.from === roleOf(me)
  if (id !== peopleId && me.level !== 1 && !isAbove) throw new Refusal('E001', '您无权查看该用户')
  return id
}

function progress(ask: Ask): Sent<TaskProgress> {
  const { world } = ask
  const peopleId = wanted(ask)
  const { nickName, headImageUrl, level } = people(world).get(peopleId)
  const { road, own, referred, sum } = promotion(world).standings([peopleId])[0]!
  return {
    nickName, headImageUrl, customerId: level === 3 ? contacts(world).ofMember(peopleId)?.id ?? null : null,
    assessmentId: road?.assessmentId ?? null, assessmentStatus: road?.status ?? -1, completeTaskNo: road?.completeTaskNo ?? null,
    applyStatusText: road ? '' : '未达标',
    userSentAmount: own.amount, userSentAmountLimit: targets[1][0], referenceOrderAmount: sum.amount, referenceOrderAmountLimit: targets[1][1],
    userSentRation1: own.pieces, userSentRation2: targets[2][0], userSentRation3: targets[3][0],
    referenceSentRation1: sum.pieces, referenceSentRation2: targets[2][1], referenceSentRation3: targets[3][1],
    referenceList: referred.length
      ? referred.map((one) => ({ referenceName: people(world).get(one.peopleId).nickName, referenceId: one.peopleId, sendCount: one.pieces, sendAmount: one.amount }))
      : null,
    maxScore: promotion(world).maxScore(peopleId), commitInfoFlag: road?.status === 2 ? 1 : 0, refuseReason: road?.refuseReason ?? '',
    assessmentApplyTime: road?.assessmentApplyTime ?? '', examEndTime: road?.examEndTime ?? '', applyUserTime: road?.applyUserTime ?? '',
    bossCodeUrl: picture('qr/velmora-platform.png'),
  }
}

/** The shopkeepers below a distributor, with how far they are, and those who have become distributors themselves. */
function team({ world, peopleId }: Ask) {
  const me = people(world).get(peopleId)
  if (me.level !== 2) throw new Refusal('E001', '暂无权限')
  const isOurs = ({ level, parentId, rose, subId }: Member) => !subId && ((level === 3 && parentId === roleOf(me)) || (level === 2 && rose?.from === roleOf(me)))
  return promotion(world).standings(people(world).all().filter(isOurs).map((one) => one.peopleId)).map((one) => ({
    ...one, member: people(world).get(one.peopleId), stage: !one.road ? 0 : one.road.status === 4 ? 2 : 1,
  }))
}
type Standing = ReturnType<typeof team>[number]
const orders: Record<string, (one: Standing) => number | string> = {
  1: ({ percent }) => percent,
  2: ({ own }) => own.pieces,
  3: ({ own }) => own.amount,
  4: ({ sum }) => sum.pieces,
  5: ({ sum }) => sum.amount,
  6: ({ member }) => member.applyTime,
}

export const promotions = inconvenient({
  'GET /api/assessment/taskProgressDetail': progress,
  'GET /api/assessment/get': progress,
  'GET /api/assessment/taskProgress': ({ world, peopleId }) => ({ progress: promotion(world).standings([peopleId])[0]!.percent }),
  'GET /api/assessment/teamUpgrade': (ask) => team(ask).filter(({ percent, stage }) => percent >= 80 && stage < 2).length,
  'GET /api/assessment/studyStatus'({ world, peopleId }): Sent<StudyStatus> {
    const { attemptsLeft, maxScore, canExam } = promotion(world)
    return {
      promotionCourseList: promotionCourses.map((id) => {
        const { courseTitle, courseType, seconds } = courses(world).get(id)
        const { status } = courses(world).study(peopleId, id)
        return { id, courseTitle, courseType, studyStatus: status, videoSeconds: courseType === 1 ? seconds : 0, textSeconds: courseType === 2 ? seconds : 0 }
      }),
      examTime: examSeconds / 60, questionNumber: 20, remainExamCount: attemptsLeft(peopleId), maxScore: maxScore(peopleId), canExam: canExam(peopleId),
    }
  },
  'POST /api/peopleApply/saveAuto'({ world, peopleId }) {
    promotion(world).apply(peopleId)
    return said('提交成功')
  },

  'GET /api/assessment/teamUpgrade/count'(ask): Sent<StageCounts> {
    const all = team(ask)
    const at = (stage: number) => all.filter((one) => one.stage === stage).length
    return { status0: at(0), status1: at(1), status2: at(2) }
  },
  'GET /api/assessment/teamUpgrade/list'(ask): Sent<Climber>[] {
    const { status, sort = '1', lastId, keyword = '' } = ask.query
    const word = keyword.trim()
    const valueOf = orders[sort] ?? orders[1]!
    const rows = team(ask)
      .filter(({ stage, member }) => (!status || stage === Number(status))
        && (!word || String(member.peopleId) === word || member.phone === word || member.nickName.includes(word)))
      .sort((one, other) => (valueOf(one) < valueOf(other) ? 1 : valueOf(one) > valueOf(other) ? -1 : 0))
      .map(({ member: { peopleId, nickName, headImageUrl }, road, own, sum, percent }) => ({
        id: `T${peopleId}`, peopleId, nickName, headImageUrl, assessmentId: road?.assessmentId ?? null, taskProgress: percent || null,
        ownOrderCount: own.pieces, ownOrderAmount: own.amount, bereferenceOrderCount: sum.pieces, bereferenceOrderAmount: sum.amount,
      }))
    // pages go by their last row alone
    const from = rows.findIndex(({ id }) => id === lastId) + 1
    return rows.slice(from, from + Number(ask.query.pageSize ?? 20))
  },

  'POST /api/assessment/startExam'({ world, peopleId }): Sent<ExamPaper> {
    const { examId, questions } = promotion(world).startExam(peopleId)
    return { examId, examSeconds, questionList: questions.map(({ questionContent, questionType, questionOption }) => ({ questionContent, questionType, questionOption })) }
  },
  'POST /api/assessment/commit'({ world, peopleId, body }) {
    const { examId, examAnswersCommit } = body as { examId: string; examAnswersCommit: string[] }
    promotion(world).handIn(peopleId, examId, examAnswersCommit)
    return said('提交成功')
  },
  'GET /api/assessment/getScore'({ world, peopleId, query }): Sent<ScoreSheet> {
    const { paper, roads, attemptsLeft } = promotion(world)
    const { questions, handedIn } = paper(peopleId, query.examId)
    if (!handedIn) throw new Refusal('E001', '试卷尚未提交')
    const { answers, score, isOvertime } = handedIn
    const wrong = questions.flatMap(({ questionContent, rightAnswer }, i) =>
      answers[i] === rightAnswer ? [] : [{ questionContent, commitAnswer: answers[i] ?? '', rightAnswer }])
    return {
      examScore: score, passCount: score / 5, allCount: questions.length, examStatus: score >= 90 && !isOvertime ? 1 : 2, isOvertime: isOvertime ? 1 : 0,
      error: wrong, assessmentStatus: String(roads.get(peopleId)!.status), remainExamCount: attemptsLeft(peopleId),
    }
  },

  'GET /api/assessment/yearCard/data': ({ world, peopleId }): Sent<Proofs> => internships(world).of(peopleId),
  'POST /api/assessment/yearCard/data/save'({ world, peopleId, body }) {
    const { groupImage, weiXinImage, goodsImage } = body as Record<'groupImage' | 'weiXinImage' | 'goodsImage', string>
    const isThere = (address: string) => [...uploads(world).keys()].some((key) => address?.endsWith(key))
    if (![groupImage, weiXinImage, goodsImage].every(isThere)) throw new Refusal('E001', '请上传完整的图片')
    if (internships(world).of(peopleId).entryAuditStatus === 2) throw new Refusal('E001', '您已转正，无需再次提交')
    internships(world).set(peopleId, { groupImage, weiXinImage, goodsImage, entryAuditStatus: 1, reason: '' })
    return said('提交成功')
  },
})
