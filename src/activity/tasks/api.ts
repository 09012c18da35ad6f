import { Failure, $http, tryAgain } from '@/core/servers/http'
import { count, flag, id, list, record, text, type Id } from '@/core/values/record'

/** A step of the month's programme, reached by growth. */
export type Gear = ReturnType<typeof toGear>
const toGear = record({
  id, level: count, levelBonus: text,
  /** the growth that unlocks it */
  levelBegin: count,
})
export type MonthGears = ReturnType<typeof toGears>
const toGears = record({
  growthValue: count,
  /** the gear that the member reached; 0 for none */
  level: count,
  cardNo: text, levelList: (sent: Gear[]) => list(sent, toGear),
})

const task = {
  taskId: id,
  /** the member's own piece of it; "" before it was begun */
  peopleTaskListId: id,
  /** 1 text and pictures, 2 pictures, 3 text */
  taskType: count,
  /** see `rules.ts` */
  taskStatus: count,
  taskName: text, taskDesc: text, taskBonus: text, beginDate: text, endDate: text,
  /** why it was refused */
  remarks: text,
  /** when the platform added it afterwards */
  collectionTime: text,
}
export type Task = ReturnType<typeof toTask>
const toTask = record(task)
export type GearTasks = ReturnType<typeof toTasks>
const toTasks = record({
  totalNum: count, todoNum: count, totalBonus: text, doneNum: count, bonus: (sent: unknown) => text(sent) || '0',
  taskList: (sent: Task[]) => list(sent, toTask),
})

/** Whether it is known who the member is and where rewards go. */
export const isCertified = async () => flag((await $http.get<boolean>('/api/bank/promotionAccount/exist')).data)
export const fetchTodoNum = async () => count((await $http.get<number>('api/promotion/taskTodoNum')).data)
/** `month` is "2025-05" */
export const fetchGears = async (month: string) => toGears((await $http.get<MonthGears | null>('api/promotion/level', { params: { month } })).data ?? ({} as MonthGears))
export const fetchTasks = async (month: string, level: number) =>
  toTasks((await $http.get<GearTasks | null>('/api/promotion/task', { params: { month, level } })).data ?? ({} as GearTasks))
export const revoke = (peopleTaskListId: Id) => $http.post('api/promotion/taskRevoke', { peopleTaskListId }, { form: true })
export const fetchRules = async () => text((await $http.get<string>('api/promotion/ruleDescription')).data)

type TaskPicture = ReturnType<typeof toPicture>
const toPicture = record({ filePath: text, id })
type TaskDetail = ReturnType<typeof toDetail>
const toDetail = record({ ...task, taskText: text, taskUrlList: (sent: TaskPicture[]) => list(sent, toPicture) })

export async function fetchTask(query: { month?: string; taskId?: Id; peopleTaskListId?: Id }) {
  const { data } = await $http.get<TaskDetail | null>('/api/promotion/taskDetails', { params: { month: query.month, taskId: query.taskId, peopleTaskListId: query.peopleTaskListId ?? '' } })
  if (!data) throw new Failure({ message: '没有找到，可能已被删除' })
  return toDetail(data)
}
export const saveTask = (sent: { peopleTaskListId: Id; taskId: Id; taskText: string; taskUrlIdList: Id[] }) => $http.post('api/promotion/taskSave', sent)

/** Who gets the rewards, and on which card. */
export type PayoutAccount = ReturnType<typeof toAccount>
/** as it is typed: its last letter is a big one */
const paperNumber = (sent: unknown) => text(sent).toUpperCase()
const toAccount = record({ realName: text, phone: text, idNo: paperNumber, accountNo: text, bankBranchName: text, bankName: text })
export async function fetchAccount() {
  const { data } = await $http.get<PayoutAccount | null>('/api/bank/promotionAccount')
  return data ? toAccount(data) : undefined
}

type IdCard = ReturnType<typeof toIdCard>
const toIdCard = record({ name: text, idNumber: paperNumber })
/** Name and number that stand on a photo of an identity card. */
export const recognizeIdcard = async (url: string) => toIdCard((await $http.get<IdCard | null>('/api/user/recognizeIdcard', { params: { url } })).data ?? ({} as IdCard))

export function updateAccount(fields: Record<string, string>) {
  const form = new FormData()
  for (const [name, value] of Object.entries(fields)) form.append(name, value)
  return $http.post('/api/bank/promotionAccount/update', form, { unanswered: tryAgain })
}
