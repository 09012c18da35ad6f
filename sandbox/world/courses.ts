import { dice, room } from '.'
import { Refusal } from '../server/answer'
import { servicePhone } from '../settings'
import { dayFrom, dayOf, monthOf, nextMorning, stamp } from './calendar'
import { people } from './people'
import { picture } from './pictures'

/** written on the picture of a training camp, which is all that the app shows of it */
const toEnrol = `报名请致电客服${servicePhone}`

export interface Course {
  bcCourseId: number
  directoryId: number
  courseTitle: string
  /** 1 a video, 2 a text */
  courseType: 1 | 2
  /** to be studied before it counts as finished */
  seconds: number
  coverImageUrl: string
  teacherName: string
  createDate: string
  /** points that open it */
  limitScore: number
  /** whom it is for: 1 distributors, 2 customers, 3 customers on trial */
  courseScope: string
  /** where it stands outside the platform */
  courseUrl: string
  isOnline: boolean
  /** on the first page */
  isRecommended: boolean
}

/** What a member did with a course. */
interface Study {
  seconds: number
  /** 0 not begun, 1 begun, 2 finished */
  status: 0 | 1 | 2
  openedAt: number
  isPraised: boolean
  isCollected: boolean
  isOnTop: boolean
}

interface Score {
  peopleId: number
  description: string
  /** 3: a course was finished */
  sourceType: number
  scoreNum: number
  createDate: string
}

interface Comment {
  bcCourseId: number
  commentPeopleName: string
  comment: string
  createDate: string
  /** chosen by the platform's staff; others see only those */
  isChosen: boolean
}

const pointsForCourse = 5

export const modules = [
  { moduleId: 1, moduleName: '打怪升级之路', icon: '课本', directories: ['新手上路', '进阶之路', '经销商晋升'] },
  { moduleId: 2, moduleName: '销售技巧', icon: '喇叭', directories: ['社群运营', '朋友圈文案'] },
  { moduleId: 3, moduleName: '数据经营', icon: '图表', directories: ['看懂报表'] },
  { moduleId: 4, moduleName: '商品知识', icon: '灯泡', directories: ['当季水果', '蔬菜蛋奶', '礼盒搭配'] },
  { moduleId: 5, moduleName: '客户服务', icon: '气泡', directories: ['售后沟通'] },
]
const directoryOf = (moduleId: number, index = 0) => moduleId * 10 + index + 1
export const directories = modules.flatMap(({ moduleId, directories: names }) =>
  names.map((directoryName, i) => ({ moduleId, directoryId: directoryOf(moduleId, i), directoryName })))

/** those that lead to the exam of future distributors */
export const promotionCourses = [801, 802, 803]

/** The school: what is taught, who has studied what, and the points it brought. */
export const courses = room((world) => {
  const all: Course[] = []
  /** some are of this fortnight, the others up to a year and a half old; a second lesson follows its first */
  const ageOf = (courseId: number) => (courseId % 40 <= 12 ? 14 - (courseId % 40) : (40 - (courseId % 40)) * 18)
  const add = (bcCourseId: number, directoryId: number, courseTitle: string, cover: string, more: Partial<Course> = {}) => {
    const one: Course = {
      bcCourseId, directoryId, courseTitle, courseType: 2, seconds: 180, coverImageUrl: picture(`goods/${cover}-${bcCourseId}.png`),
      teacherName: '陈老师', createDate: stamp(dayFrom(world, -ageOf(bcCourseId), '10:00')), limitScore: 0, courseScope: '1,2,3', courseUrl: '',
      isOnline: true, isRecommended: false, ...more,
    }
    all.push(one)
    return one
  }
  add(101, 11, '第一课：认识Velmo，从下第一单开始', '课本', { seconds: 30, isRecommended: true })
  add(102, 11, '第二课：三步学会批量导入订单', '图表', { courseType: 1, seconds: 60, limitScore: 5, isRecommended: true, teacherName: '陈老师、林晓、王海波' })
  add(103, 12, '经销商如何带好第一支团队', '喇叭', { courseScope: '1', isRecommended: true })
  add(104, 12, '旧版对账流程讲解', '图表', { isRecommended: true, isOnline: false })
  add(105, 12, '水果分级标准公开课', '灯泡', { courseUrl: 'https://school.example/grades', isRecommended: true })
  add(106, 11, '试用期快速上手指南', '毕业帽', { courseScope: '3', seconds: 60 })
  add(801, 13, '经销商入门：从掌柜到带团队', '毕业帽', { courseType: 1, seconds: 760 })
  add(802, 13, '售后与理赔怎么处理', '气泡', { courseType: 1, seconds: 1085 })
  add(803, 13, '选品、报价与发货时效', '图表', { seconds: 3725 })
  add(201, 21, '水果群里说什么，客户才会下单', '喇叭', { isRecommended: true })
  add(202, 21, '接龙、秒杀与预售的节奏', '喇叭')
  add(203, 22, '一张照片配三句话', '灯泡', { isRecommended: true })
  add(301, 41, '葡萄怎么挑、怎么存、怎么讲', '阳光玫瑰葡萄', { isRecommended: true, seconds: 60 })
  const fruits = ['阳山水蜜桃', '大兴西瓜', '丹东草莓', '烟台樱桃', '海南芒果', '库尔勒香梨', '赣南脐橙', '洛川苹果', '蒲江猕猴桃', '安岳柠檬', '徐闻菠萝', '云南蓝莓', '民勤蜜瓜']
  fruits.forEach((fruit, i) => {
    add(310 + 2 * i, 41, `${fruit}：产地与口感`, fruit)
    add(311 + 2 * i, 41, `${fruit}：保存与售后要点`, fruit)
  })
  add(341, 42, '土鸡蛋的新鲜度怎么看', '鸡蛋')
  add(351, 43, '端午礼盒怎么搭配', '礼盒', { createDate: stamp(dayFrom(world, -33, '10:00')) })
  add(401, 31, '每天三分钟看懂经营数据', '图表')
  add(501, 51, '坏果理赔的沟通话术', '气泡', { courseType: 1, seconds: 90 })

  const get = (id: number | string | undefined) => {
    const found = all.find((one) => one.bcCourseId === Number(id))
    if (!found) throw new Refusal('1000', '课程不存在')
    return found
  }

  const studies = new Map<string, Study>()
  const study = (peopleId: number, courseId: number) => {
    const key = `${peopleId} ${courseId}`
    const known = studies.get(key) ?? { seconds: 0, status: 0, openedAt: 0, isPraised: false, isCollected: false, isOnTop: false }
    studies.set(key, known)
    return known
  }

  const scores: Score[] = []
  /** The one place where a course becomes finished. */
  function finish(peopleId: number, courseId: number, at = world.now()) {
    const one = study(peopleId, courseId)
    if (one.status === 2) return
    one.status = 2
    one.openedAt ||= at.getTime()
    const course = get(courseId)
    one.seconds = Math.max(one.seconds, course.seconds)
    scores.unshift({ peopleId, description: `《${course.courseTitle}》`, sourceType: 3, scoreNum: pointsForCourse, createDate: stamp(at) })
  }

  /** 1 distributor, 2 customer, 3 customer on trial; staff see everything */
  const audienceOf = (peopleId: number) => {
    const { level, isPromoteApply } = people(world).get(peopleId)
    return level === 1 ? 0 : level === 2 ? 1 : isPromoteApply ? 3 : 2
  }
  const isFor = (peopleId: number, { courseScope }: Course) => {
    const audience = audienceOf(peopleId)
    return !audience || courseScope.split(',').includes(String(audience))
  }

  // who has studied before: the road to distributor, and many others for the ranking
  for (const id of promotionCourses) finish(10000104, id, dayFrom(world, -3, '19:20'))
  finish(10000112, 801, dayFrom(world, -2, '20:10'))
  const { int, pick } = dice(19)
  const open = all.filter((one) => one.isOnline && !one.courseUrl && !promotionCourses.includes(one.bcCourseId))
  for (const { peopleId, level, applyTime } of people(world).all()) {
    if (!level || level === 1 || [10000003, 10000004, 10000005, 10000006, 10000104, 10000112].includes(peopleId)) continue
    const done = int(0, 6)
    for (let i = 0; i < done; i++) {
      const one = pick(open)
      // nobody has finished what wasn't there yet, or isn't for them, or before they joined
      const time = dayFrom(world, -Math.min(pick([0, 0, 1, 3, 9, 20, 45]), ageOf(one.bcCourseId) - 1), `0${int(7, 8)}:${int(10, 40)}`)
      if (isFor(peopleId, one) && stamp(time) > applyTime) finish(peopleId, one.bcCourseId, time)
    }
  }
  scores.sort((one, other) => (one.createDate < other.createDate ? 1 : -1))

  const comments: Comment[] = ['讲得很清楚，照着做当天就成交了三单。', '第二遍看才明白为什么要先报产地。', '希望多出这样的短课。']
    .map((comment, i) => ({
      bcCourseId: 101, comment, commentPeopleName: ['阿芳水果铺', '老周家的果园直供批发零售', '果满园'][i]!, isChosen: true, createDate: stamp(dayFrom(world, -4 * i - 1, ['21:07', '12:42', '07:55'][i]!)),
    }))

  const scoreOf = (peopleId: number, since = '') =>
    scores.filter((one) => one.peopleId === peopleId && one.createDate >= since).reduce((sum, one) => sum + one.scoreNum, 0)

  /** seen by a member who cleared the marks of new courses */
  const cleared = new Set<string>()
  const firstNews = dayOf(dayFrom(world, -14))
  /** A course stays new until the member has opened it: marks that go by themselves have nobody's news told. */
  function isNew(peopleId: number, one: Course) {
    const key = `${peopleId} ${one.bcCourseId}`
    const { status = 0, openedAt = 0 } = studies.get(key) ?? {}
    return one.isOnline && isFor(peopleId, one) && !status && !openedAt && !cleared.has(key) && one.createDate >= firstNews
  }

  return {
    all, get, study, finish, scores, comments, isFor, scoreOf,
    /** the platform's people choose what they find on the next morning */
    chosenComments: () => comments.filter((one) => one.isChosen || nextMorning(one.createDate) <= stamp(world.now())),
    /** what those did who have opened a course */
    viewersOf(courseId: number) {
      return [...studies].filter(([key, { openedAt, status }]) => key.endsWith(` ${courseId}`) && (openedAt || status)).map(([, one]) => one)
    },
    isFinished: (peopleId: number, courseId: number) => studies.get(`${peopleId} ${courseId}`)?.status === 2,
    newOnes: (peopleId: number, among: Course[]) => among.filter((one) => isNew(peopleId, one)).length,
    clear: (peopleId: number, among: Course[]) => among.forEach((one) => cleared.add(`${peopleId} ${one.bcCourseId}`)),

    /** courses that a member has begun or collected, the newest first */
    opened: (peopleId: number) => all.filter((one) => study(peopleId, one.bcCourseId).openedAt)
      .sort((one, other) => study(peopleId, other.bcCourseId).openedAt - study(peopleId, one.bcCourseId).openedAt),
    collected: (peopleId: number) => all.filter((one) => study(peopleId, one.bcCourseId).isCollected)
      .sort((one, other) => Number(study(peopleId, other.bcCourseId).isOnTop) - Number(study(peopleId, one.bcCourseId).isOnTop)),

    /** for whom a period is given, the points since then count */
    ranking(among: number[], since: string) {
      return among.map((peopleId) => ({ peopleId, scoreNum: scoreOf(peopleId, since) }))
        .filter((one) => one.scoreNum)
        .sort((one, other) => other.scoreNum - one.scoreNum || one.peopleId - other.peopleId)
        .map((one, i) => ({ ...one, rank: i + 1 }))
    },

    /** one for the summer's sales, and each month one for new shopkeepers */
    get camps() {
      const [first] = monthOf(dayOf(world.now()), dayOf(world.now()).slice(8) > '15' ? 1 : 0)
      const month = Number(first.slice(5, 7))
      return [
        { id: 1, campName: '暑期大促实战训练营', subtitle: '七天学会备货、预售与社群接龙', listImageUrl: picture('goods/礼盒-1.png'), startTime: '2025-06-20 00:00:00', endTime: '2025-06-26 23:59:59', poster: picture(`poster-750x1000/樱桃/6月20日开营/${toEnrol}.png`) },
        { id: 2, campName: '新掌柜百单计划', subtitle: '从第一单到第一百单', listImageUrl: picture('goods/毕业帽-2.png'), startTime: `${first} 00:00:00`, endTime: `${first.slice(0, 8)}15 23:59:59`, poster: picture(`poster-750x1000/毕业帽/${month}月1日开营/${toEnrol}.png`) },
      ]
    },
  }
})
