import type { Camp, Comment, CourseDetail, CourseRow, Directory, Learner, Module, Ranks, ScoreRecord } from '../../src/learning/course/api'
import type { Sent } from '../../src/core/values/record'
import { dayFrom, dayOf, stamp } from '../world/calendar'
import { courses, directories, modules, type Course } from '../world/courses'
import { roleOf } from '../world/orders/order'
import { people, root } from '../world/people'
import { picture } from '../world/pictures'
import { Bare, page, Refusal, type Answers, type Ask } from './answer'

/** the content server writes moments its own way */
const iso = (moment: string) => new Date(moment.replace(' ', 'T')).toISOString()

const row = ({ world, peopleId }: Ask) => (one: Course): Sent<CourseRow> => {
  const { status, isCollected, isOnTop } = courses(world).study(peopleId, one.bcCourseId)
  const { bcCourseId, courseTitle, coverImageUrl, teacherName, createDate, limitScore, courseScope, courseUrl } = one
  return {
    bcCourseId, courseTitle, coverImageUrl, teacherName, createDate: iso(createDate), limitScore, courseScope, courseUrl, studyStatus: String(status),
    // only a no is told
    hasAuth: courses(world).isFor(peopleId, one) && null, collectTopFlag: isOnTop ? 1 : 0, collectStatus: isCollected ? 1 : 2,
  }
}
const paged = (ask: Ask, rows: Course[]) => ({ records: page(rows, ask.query).map(row(ask)), total: rows.length, count: rows.length })

/** The course that a call is about, named in its query or its body. */
const wanted = ({ world, query, body }: Ask) => courses(world).get(query.bcCourseId ?? (body as { bcCourseId?: number } | undefined)?.bcCourseId)
/** A course that the one who asks may study; refused to all others. */
function opened(ask: Ask) {
  const { world, peopleId } = ask
  const one = wanted(ask)
  if (!one.isOnline) throw new Refusal('1001', '课程已下架')
  if (!courses(world).isFor(peopleId, one)) throw new Refusal('1003', '您的角色不能学习此课程')
  if (courses(world).scoreOf(peopleId) < one.limitScore) throw new Refusal('1002', '积分不足，请先学习前面的课程')
  return one
}
const studyOf = (ask: Ask) => courses(ask.world).study(ask.peopleId, wanted(ask).bcCourseId)
const bodyOf = (ask: Ask) => ask.body as Record<string, string | number | undefined>

/** what lists offer; those taken down stay only where a member keeps them */
const onOffer = ({ world }: Ask) => courses(world).all.filter(({ isOnline }) => isOnline)
const of = (ask: Ask, moduleId: number) => {
  const own = directories.filter((one) => one.moduleId === moduleId).map((one) => one.directoryId)
  return onOffer(ask).filter((one) => own.includes(one.directoryId))
}
const toModule = (ask: Ask) => ({ moduleId, moduleName, icon }: (typeof modules)[number]): Sent<Module> => ({
  moduleId, moduleName, courseModuleImg: picture(`cut/${icon}-${moduleId}.png`), latestCourses: courses(ask.world).newOnes(ask.peopleId, of(ask, moduleId)),
})

export const courseCalls: Answers = {
  'GET content/bc/user/userInfo'({ world, peopleId }): Sent<Learner> {
    const { nickName, headImageUrl, level, steps } = people(world).get(peopleId)
    return {
      nickName, headImageUrl, level, bcScore: courses(world).scoreOf(peopleId),
      toFundTrusteeship: steps.toFundTrusteeship, toAgreement: steps.toAgreement, toPromise: steps.toPromise, toBind: steps.toBind,
    }
  },

  'GET content/bc/course/moduleInfo': (ask) => modules.map(toModule(ask)),
  'GET content/bc/course/moduleList': (ask) => modules.map(toModule(ask)),
  'GET content/bc/course/directoryList': (ask): Sent<Directory>[] => directories
    .filter(({ moduleId }) => moduleId === Number(ask.query.moduleId))
    .map(({ directoryId, directoryName }) => ({
      directoryId, directoryName, latestCourses: courses(ask.world).newOnes(ask.peopleId, onOffer(ask).filter((one) => one.directoryId === directoryId)),
    })),
  'GET content/bc/course': (ask) => paged(ask, onOffer(ask).filter(({ directoryId, courseTitle }) =>
    directoryId === Number(ask.query.directoryId) && courseTitle.includes(ask.query.keyword ?? ''))),
  'POST content/bc/course/cleanUpLatestCourses': (ask) => courses(ask.world).clear(ask.peopleId, of(ask, Number(bodyOf(ask).moduleId))),
  'GET content/bc/course/findRecommendedCourseList': (ask) => paged(ask, onOffer(ask).filter((one) => one.isRecommended)),
  'GET content/bc/course/findCourseTitleList': (ask) =>
    onOffer(ask).map((one) => one.courseTitle).filter((title) => title.toLowerCase().includes((ask.query.keyword ?? '').toLowerCase())).slice(0, 10),
  'GET content/bc/course/findCourseList': (ask) => paged(ask, onOffer(ask).filter(({ courseTitle }) =>
    courseTitle.toLowerCase().includes((ask.query.keyword ?? '').toLowerCase()))),
  'GET content/bc/courseBrowseRecord/findList': (ask) => paged(ask, courses(ask.world).opened(ask.peopleId)),
  'POST content/bc/courseBrowseRecord/save'(ask) {
    studyOf(ask).openedAt = ask.world.now().getTime()
  },
  'GET content/bc/trainingCamp': ({ world }): Sent<Camp>[] => courses(world).camps.filter(({ endTime }) => endTime >= stamp(world.now())).map(({ id, campName, subtitle, listImageUrl, startTime, endTime }) => ({ id, campName, subtitle, listImageUrl, startTime: iso(startTime), endTime: iso(endTime) })),
  'GET content/bc/trainingCamp/get'({ world, query }) {
    const found = courses(world).camps.find(({ id }) => id === Number(query.id))
    if (!found) throw new Refusal('1000', '训练营不存在')
    return found.poster
  },

  'GET content/bc/course/detail'(ask): Sent<CourseDetail> {
    const { world, peopleId } = ask
    const one = opened(ask)
    const { seconds, status, isPraised, isCollected } = courses(world).study(peopleId, one.bcCourseId)
    const viewers = courses(world).viewersOf(one.bcCourseId)
    const isVideo = one.courseType === 1
    return {
      courseType: one.courseType, videoSeconds: isVideo ? one.seconds : 0, textSeconds: isVideo ? 0 : one.seconds, studySeconds: seconds, studyStatus: status,
      videoUrl: isVideo ? picture(`lessons/${one.seconds}.wav`) : '', coverImageUrl: one.coverImageUrl, textContentHtml: isVideo ? '' : picture(`lessons/${one.bcCourseId}.html`),
      courseTitle: one.courseTitle, createDate: iso(one.createDate), bcUserNum: viewers.filter((each) => each.status).length, clickNum: viewers.length, teacherName: one.teacherName,
      praiseStatus: isPraised ? '1' : '2', collectStatus: isCollected ? '1' : null, shareTitle: '', shareCopywriting: '', shareImageUrl: one.coverImageUrl,
    }
  },
  'POST content/bc/user/updateStudySeconds'(ask) {
    const study = studyOf(ask)
    study.seconds = Math.max(study.seconds, Number(bodyOf(ask).seconds))
    if (!study.status) study.status = 1
  },
  'POST content/bc/user/finishTextCourse'(ask) {
    const { bcCourseId, seconds } = opened(ask)
    if (Number(bodyOf(ask).seconds) < seconds) throw new Refusal('1004', '学习时长不足')
    courses(ask.world).finish(ask.peopleId, bcCourseId)
  },
  'POST content/bc/praise': (ask) => void (studyOf(ask).isPraised = bodyOf(ask).praiseFlag === '1'),
  'POST content/bc/collect'(ask) {
    const isCollected = bodyOf(ask).collectFlag === '1'
    Object.assign(studyOf(ask), { isCollected, isOnTop: false })
  },
  'POST content/bc/collect/upCourse': (ask) => void (studyOf(ask).isOnTop = Number(bodyOf(ask).collectTopFlag) !== 1),
  'GET content/bc/collect': (ask) => paged(ask, courses(ask.world).collected(ask.peopleId)),

  'GET content/bc/comment'(ask) {
    const rows = courses(ask.world).chosenComments().filter((one) => one.bcCourseId === Number(ask.query.bcCourseId))
    return { records: page(rows, ask.query).map(({ commentPeopleName, createDate, comment }): Sent<Comment> => ({ commentPeopleName, createDate: iso(createDate), comment })), total: rows.length }
  },
  'POST content/bc/comment'(ask) {
    const { world, peopleId } = ask
    const comment = String(bodyOf(ask).comment ?? '')
    if (!comment.trim()) throw new Refusal('1005', '请输入评论内容')
    courses(world).comments.unshift({
      bcCourseId: wanted(ask).bcCourseId, comment, commentPeopleName: people(world).get(peopleId).nickName, createDate: stamp(world.now()), isChosen: false,
    })
  },

  'GET content/bc/userScoreRecord'({ world, peopleId, query }) {
    const rows = courses(world).scores.filter((one) => one.peopleId === peopleId)
    const records = page(rows, query).map(({ description, sourceType, scoreNum, createDate }): Sent<ScoreRecord> => ({ description, sourceType: String(sourceType), scoreNum, createDate: iso(createDate) }))
    return new Bare({ code: 200, msg: '', totalScore: courses(world).scoreOf(peopleId), data: { records, total: rows.length } })
  },
  'GET content/bc/userScoreRecord/ranking'({ world, peopleId, query }) {
    const me = people(world).get(peopleId)
    // a shopkeeper's team is the one they belong to
    const head = me.level === 3 && me.parentId && me.parentId !== root ? me.parentId : roleOf(me)
    const among = query.searchType === '1' ? [people(world).get(head), ...people(world).below(head)] : people(world).all().filter(({ level }) => level)
    const today = dayOf(dayFrom(world, 0))
    const since = { 0: today, 1: `${today.slice(0, 8)}01` }[query.rankType ?? ''] ?? ''
    const rows = courses(world).ranking(among.map((one) => one.peopleId), since)
    const list = rows.slice(0, 50).map(({ rank, peopleId: id, scoreNum }) => ({ rank, nickName: people(world).get(id).nickName, scoreNum }))
    const reply: Sent<Ranks> = {
      list, totalCount: rows.length, currentRank: rows.find((one) => one.peopleId === peopleId)?.rank ?? null, bcScore: courses(world).scoreOf(peopleId, since),
    }
    return new Bare({ code: 200, msg: '', ...reply })
  },
}
