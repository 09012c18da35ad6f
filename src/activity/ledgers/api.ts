import { Failure, $http } from '@/core/servers/http'
import { count, id, list, record, text, unwrap, type Wrapped } from '@/core/values/record'
import type { Page } from '@/ui/list/list'

/** What a member did in one cycle to promote the goods, with a picture of it. */
export type Process = ReturnType<typeof toProcess>
const toProcess = record({ id, processDesc: text, processImgUrl: text })
type LedgerCycle = ReturnType<typeof toCycle>
const toCycle = record({
  cycleId: id, promotionCycle: text, cycleStatus: text, commitTime: text, remarks: text,
  /** nothing until something was saved */
  processList: (sent: Process[] | null | undefined) => (sent ? list(sent, toProcess) : undefined),
})

export const fetchLedger = async () => list(unwrap((await $http.get<Wrapped<LedgerCycle>>('/api/standingBook/get')).data), toCycle)

/** The reward expected at the end of the year, as it is written; "" while there is none to tell. */
export async function fetchForecast() {
  const { data } = await $http.get<string | number | null>('/api/standingBook/sales')
  return data === 0 ? '' : text(data)
}

type CycleDetail = ReturnType<typeof toDetail>
const toDetail = record({ promotionCycle: text, remarks: text, processCount: count, processList: (sent: Process[]) => list(sent, toProcess) })

/** One cycle, with as many rows to fill as it asks for. */
export async function fetchCycle(cycleId?: string) {
  const { data } = await $http.get<CycleDetail | null>('/api/standingBook/cycle/get', { params: { cycleId } })
  if (!data) throw new Failure({ message: '没有找到，可能已被删除' })
  const detail = toDetail(data)
  const missing = Math.max(0, detail.processCount - detail.processList.length)
  const empty = Array.from({ length: missing }, () => ({ id: '', processDesc: '', processImgUrl: '' }))
  return { ...detail, processList: [...detail.processList, ...empty] }
}

export const cacheProcess = (cycleId: string | undefined, processList: Process[]) => $http.post('/api/standingBook/cacheProcess', { cycleId, processList })
export const saveProcess = (cycleId: string | undefined, processList: Process[]) => $http.post('/api/standingBook/saveProcess', { cycleId, processList })

/** A month in which the member raised distributors, and the pictures that prove the help given. */
export type HelpMonth = ReturnType<typeof toMonth>
const toMonth = record({
  id, helpMonth: text,
  /** "" nothing submitted, 1 under review, 2 passed, 3 refused, 4 lapsed */
  auditStatus: text,
  helpPeopleCount: count, updateTime: text, remarks: text,
  helpRecordImageList: (sent: string[] | null | undefined) => (sent ? list(sent) : undefined),
})

export const listMonths = async ({ number: pageNo, last }: Page<unknown>) =>
  list((await $http.get<HelpMonth[] | null>('/api/help/record/list', { params: { pageNo, minMonth: (last as HelpMonth | undefined)?.helpMonth ?? '' } })).data, toMonth)

/** A month of the list, which alone tells how far it is. */
export async function findMonth(helpMonth: string): Promise<HelpMonth | undefined> {
  for (let number = 1, last: HelpMonth | undefined; ; number++) {
    const rows = await listMonths({ number, size: 20, last })
    const found = rows.find((one) => one.helpMonth === helpMonth)
    if (found || rows.length < 20) return found
    last = rows.at(-1)
  }
}

export async function fetchMonth(recordId: string) {
  const { data } = await $http.get<HelpMonth | null>('/api/help/record/get', { params: { id: recordId } })
  if (!data) throw new Failure({ message: '没有找到，可能已被删除' })
  return toMonth(data)
}
export const saveMonth = (sent: { id: string; helpMonth: string; helpRecordImages: string }) => $http.post('/api/help/record/save', sent)
