import { $http, Failure } from '@/core/servers/http'
import { amount, count, flag, id, list, number, record, sameId, text, total, type Id } from '@/core/values/record'
import type { Page } from '@/ui/list/list'
import { paidBackFields, type PaidNow } from '../lists/chain'
import { noFilter, type Filter } from '../lists/filter'
import { caseTypes } from '../lists/words'

/** The goods that something is claimed for. */
const goodsFields = {
  goodsImageUrl: text, goodsName: text,
  /** undefined where the server doesn't tell */
  retailPrice: amount,
  goodsPieces: count, combinationName: text,
}

/** Goods that arrived damaged or not at all, claimed by a member and passed up the chain. A text is "" where there is none. */
export type Case = ReturnType<typeof toCase>
const toCase = record({
  ...goodsFields, ...paidBackFields, id, commitFromPeopleName: text,
  /** in words: 问题件 didn't arrive, 理赔件 is damaged */
  afterSaleType: text,
  /** what comes back to the member, and what they give back below */
  goodsAmountReceivable: total, goodsAmountRefund: total,
  /** part of it in Velstar, one to a yuan */
  starsRefund: count,
  receiverName: text, receiverPhone: text, commitTime: text, processContent: text,
})

type Submitter = ReturnType<typeof toSubmitter>
type CountedGoods = ReturnType<typeof toCountedGoods>

export type CaseNote = ReturnType<typeof toNote>
const toSubmitter = record({ commitFromPeopleId: id, commitFromPeopleName: text, afterSaleCount: count })
const toCountedGoods = record({ goodsId: id, goodsName: text, afterSaleCount: count })
const toNote = record({
  afterSaleCountTotal: count, afterSaleCountWtj: count, afterSaleCountLpj: count, commitFromPeopleCount: count,
  commitFromPeoples: (submitters: Submitter[]) => list(submitters, toSubmitter),
  goods: (goods: CountedGoods[]) => list(goods, toCountedGoods), refundStatusParent1Count: number, refundStatusParent2Count: number,
  refundStatusLower1Count: number, refundStatusLower2Count: number, goodsAmountReceivable: total, goodsAmountRefund: total,
})

export interface CaseFilter extends Filter {
  /** 1 not received, 2 damaged */
  afterSaleType: keyof typeof caseTypes | ''
}
export const anyCase = (): CaseFilter => ({ ...noFilter(), afterSaleType: '' })

/** 1 to be handled, 2 passed on, 3 closed, 4 finished */
function queryOf(agentStatus: number, filter: CaseFilter, { number: pageNo = 1, last }: Partial<Page<Case>> = {}) {
  const type = filter.afterSaleType && caseTypes[filter.afterSaleType]
  return { ...filter, agentStatus, checkModel: type, checkSelectVal: type, commitToPeopleId: '', lastId: last?.id ?? '', limitTime: '', pageNo }
}

export const listCases = async (agentStatus: number, page: Page<Case>, filter: CaseFilter) =>
  list((await $http.get<Case[]>('/api/afterSale/list', { params: queryOf(agentStatus, filter, page) })).data, toCase)
export const countCases = async (agentStatus: number, filter: CaseFilter) =>
  toNote((await $http.get<CaseNote>('/api/afterSale/getNote', { params: queryOf(agentStatus, filter) })).data)
export const countFinished = async () =>
  count((await $http.get<{ completeCount: number } | null>('/api/afterSale/getYWJCount')).data?.completeCount)

/** Only the row of a case tells what has become of the money; it is found by the receiver's phone. Rejects where it isn't. */
async function findRow({ id: caseId, receiverPhone }: Pick<Case, 'id' | 'receiverPhone'>, agentStatus: number, filter: CaseFilter) {
  const rows = await listCases(agentStatus, { number: 1, size: 20 }, { ...filter, keyword: receiverPhone })
  const found = rows.find((row) => sameId(row.id, caseId))
  if (!found) throw new Failure({})
  return found
}
export const isPaidBelow = async (...call: Parameters<typeof findRow>) => !(await findRow(...call)).refundLowerFlag
export const refundCaseBelow = (claimed: Case) => $http.post<PaidNow>('/api/afterSale/successRefund', { id: claimed.id })

/** What has happened to a case; the text is markup, and may be missing beside pictures. */
export type Progress = ReturnType<typeof toProgress>
const addresses = (sent: string[]) => list(sent, text).filter(Boolean)
const toProgress = record({ processTime: text, processContent: text, afterSaleProcessImgs: addresses, afterSaleProcessVideos: addresses })

type ClaimedParcel = ReturnType<typeof toClaimedParcel>
const toClaimedParcel = record({ trackingNo: text, afterSaleTimes: count })

export type CaseInFull = ReturnType<typeof toFullCase>
const toFullCase = record({
  ...goodsFields, id,
  /** in words, as the lists are called */
  agentStatus: text,
  /** the member may agree or refuse */
  agreeFlag: flag,
  /** the member may take back what they passed on */
  revokeFlag: flag,
  commitFromPeopleName: text, commitToPeopleName: text,
  /** money is on its way back */
  refundStatus: (status: unknown) => !['', '0'].includes(text(status)),
  receiverName: text, receiverPhone: text, address: text, orderNos: (orderNos: string[]) => list(orderNos, text),
  afterSaleTrackings: (parcels: ClaimedParcel[]) => list(parcels, toClaimedParcel), afterSaleReasonWtj: text, afterSaleReasonLpj: text,
  afterSalePercent: text, afterSaleDesc: text, customerRequirement: text,
  /** 2: progress texts name parcels that can be followed */
  resultType: count,
  afterSaleProcesses: (steps: Progress[]) => list(steps, toProgress), evidenceImageUrls: addresses, videoUrl: text, poster: text,
})

export const getCase = async (damaged: boolean, caseId = '') =>
  toFullCase((await $http.get<CaseInFull>(`/api/afterSale/${damaged ? 'getLpj' : 'getWtj'}`, { params: { id: caseId } })).data)

export const decideCase = async (way: 'agree' | 'refuse' | 'revoke', id: Id, refuseReason?: string) =>
  (await $http.post(`/api/afterSale/${way}`, { id, refuseReason })).message
