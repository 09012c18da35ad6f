import { room } from '.'
import { Refusal } from '../server/answer'
import { dayOf } from './calendar'
import { contacts } from './contacts'
import { sum } from './money/amounts'
import { piecesOf } from './orders/groups'
import { mainDistributor, people } from './people'

interface Account {
  realName: string
  phone: string
  idNo: string
  accountNo: string
  bankName: string
  bankBranchName: string
}
interface Work {
  /** 1 to be done, 2 under review, 3 refused, 4 under review again, 5 refused again, 7 passed */
  state: number
  taskText: string
  pictures: number[]
  remarks: string
  handedInOn: string
  passedOn?: string
}

const kinds = [
  { taskType: 1, taskName: '朋友圈分享当季水果', taskDesc: '发一条朋友圈，配上图片和你的感受，截图上传。' },
  { taskType: 2, taskName: '客户群晒单', taskDesc: '在客户群里晒出收到的水果，上传聊天截图。' },
  { taskType: 3, taskName: '写一段试吃心得', taskDesc: '用自己的话写一写这个月最喜欢的水果。' },
  { taskType: 2, taskName: '线下推广', taskDesc: '上传社区试吃、地推的现场照片。' },
]

/** yuan for each task of a gear */
const bonusOf = (gear: number) => 5 * gear
/** how many of them are rewarded */
const mostTasks = 3

/** The monthly promotion programme: growth comes from pieces sold, gears from growth, and each gear has its tasks. */
export const promotionTasks = room((world) => {
  const accounts = new Map<number, Account>()
  const works = new Map<string, Work>()
  /** growth of months whose tasks somebody has begun with: what is paid or given back later moves nobody to another gear's tasks */
  const settled = new Map<string, number>()
  const keyOf = (peopleId: number, month: string, gear: number, index: number) => [peopleId, month, gear, index].join('/')

  const gears = Array.from({ length: 9 }, (_, i) => ({ id: 19 + i, level: i + 1, levelBonus: bonusOf(i + 1) * mostTasks, levelBegin: 20 * (i + 1) ** 2 }))
  const daysOf = (month: string) => {
    const [year = 0, number = 1] = month.split('-').map(Number)
    return { from: `${month}-01`, to: dayOf(new Date(year, number, 0)) }
  }
  function growth(peopleId: number, month: string) {
    const { from, to } = daysOf(month)
    return settled.get(`${peopleId} ${month}`) ?? piecesOf(contacts(world).sales(peopleId, from, to))
  }
  function reached(peopleId: number, month: string) {
    const grown = growth(peopleId, month)
    return gears.filter(({ levelBegin }) => grown >= levelBegin).length
  }

  /** tasks can be done until the 24th of the month after */
  function lastDayOf(month: string) {
    const [year = 0, number = 1] = month.split('-').map(Number)
    return dayOf(new Date(year, number, 24))
  }
  const isOpen = (month: string) => dayOf(world.now()) <= lastDayOf(month)

  const identity = people(world).get(mainDistributor).identity!
  accounts.set(mainDistributor, {
    realName: identity.realName, idNo: identity.idNo, phone: people(world).get(mainDistributor).phone, accountNo: '6228482320004417028', bankName: '中国农业银行', bankBranchName: '杭州文一路支行',
  })

  function find(peopleId: number, taskId: string | number | undefined) {
    const [, month = '', gear = '', index = ''] = /^(\d{4}-\d\d)-(\d+)-(\d)$/.exec(String(taskId)) ?? []
    if (!kinds[Number(index)]) throw new Refusal('E001', '任务不存在')
    return { month, gear: Number(gear), index: Number(index), key: keyOf(peopleId, month, Number(gear), Number(index)) }
  }
  const stateOf = (month: string, work?: Work) => (work && ![1, 3, 5].includes(work.state) ? work.state : isOpen(month) ? (work?.state ?? 1) : 8)

  /** how many a member may still do, beside one that they do anew */
  const left = (peopleId: number, month: string, gear: number, anew?: Work) =>
    mostTasks - kinds.map((_one, index) => works.get(keyOf(peopleId, month, gear, index))).filter((work) => work && work !== anew && [2, 4, 7].includes(work.state)).length

  return {
    accounts,
    mostTasks,
    /** what waits to be done for a month */
    leftFor: (peopleId: number, month: string) => (reached(peopleId, month) && isOpen(month) ? left(peopleId, month, reached(peopleId, month)) : 0),
    /** yuan that passed tasks of a month bring */
    earnedFor: (peopleId: number, month: string) => sum(...gears.flatMap(({ level }) => kinds.map((_one, index) => (works.get(keyOf(peopleId, month, level, index))?.state === 7 ? bonusOf(level) : 0)))),
    gears,
    growth,
    reached,
    tasks(peopleId: number, month: string, gear: number) {
      // once as many are handed in as may be, the others are over
      const isFull = left(peopleId, month, gear) < 1
      return kinds.map((kind, index) => {
        const work = works.get(keyOf(peopleId, month, gear, index))
        const taskId = `${month}-${gear}-${index}`
        return {
          ...kind, taskId, peopleTaskListId: work ? taskId : null, taskBonus: bonusOf(gear), taskStatus: isFull && (work?.state ?? 1) === 1 ? 8 : stateOf(month, work),
          beginDate: daysOf(month).from, endDate: work?.passedOn ?? lastDayOf(month), remarks: work?.remarks ?? null, collectionTime: null,
          work,
        }
      })
    },
    find,
    submit(peopleId: number, taskId: string, taskText: string, pictures: number[]) {
      const { month, gear, key } = find(peopleId, taskId)
      const work = works.get(key)
      if (gear !== reached(peopleId, month)) throw new Refusal('E001', '只能完成本人档位的任务')
      if (work?.state === 5) throw new Refusal('E001', '每项任务只能重做一次')
    if (![1, 3].includes(stateOf(month, work))) throw new Refusal('E001', '该任务已提交或已结束')
      if (left(peopleId, month, gear, work) < 1) throw new Refusal('E001', `每月最多做${mostTasks}个任务`)
      settled.set(`${peopleId} ${month}`, growth(peopleId, month))
      works.set(key, { state: work && work.state >= 3 ? 4 : 2, taskText, pictures, remarks: '', handedInOn: dayOf(world.now()) })
    },
    revoke(peopleId: number, taskId: string) {
      const { month, key } = find(peopleId, taskId)
      const work = works.get(key)
      if (work?.state !== 2 || world.now().getDate() >= 21) throw new Refusal('E001', '该任务已审核，无法撤回')
      Object.assign(work, { state: isOpen(month) ? 1 : 8 })
    },
    /** the platform looks at what was handed in; without remarks it passes */
    review(peopleId: number, taskId: string, remarks = '') {
      const work = works.get(find(peopleId, taskId).key)
      if (!work) throw new Refusal('E001', '任务未提交')
      Object.assign(work, remarks ? { state: work.state === 4 ? 5 : 3, remarks } : { state: 7, remarks, passedOn: dayOf(world.now()) })
    },
    /** it does so on the 21st, and the day after with what comes later */
    reviewByDay() {
      for (const work of works.values()) {
        const [year = 0, month = 1, day = 1] = work.handedInOn.split('-').map(Number)
        const passedOn = dayOf(new Date(year, month - 1, Math.max(day, 21) + 1))
        if ([2, 4].includes(work.state) && passedOn <= dayOf(world.now())) Object.assign(work, { state: 7, passedOn })
      }
    },
  }
})
