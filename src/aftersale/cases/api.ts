import { $http } from '@/core/http'
import type { Page } from '@/ui/list/list'
import type { OrderedGoods } from '@/ui/order/OrderGoods.vue'
import type { PaidBack } from '../lists/chain'
import type { Filter } from '../lists/filter'
import { caseTypes } from '../lists/words'

/** Goods that arrived damaged or not at all, claimed by a member and passed up the chain. */
export interface Case extends OrderedGoods, PaidBack {
  id: number
  commitFromPeopleName: string
  /** in words: 问题件 didn't arrive, 理赔件 is damaged */
  afterSaleType: string
  /** what comes back to the member, and what they give back below */
  goodsAmountReceivable?: number
  goodsAmountRefund?: number
  /** part of it in Velstar, one to a yuan */
  starsRefund?: number
  receiverName: string
  receiverPhone: string
  commitTime: string
  processContent?: string
}

export interface CaseNote {
  afterSaleCountTotal?: number
  afterSaleCountWtj?: number
  afterSaleCountLpj?: number
  commitFromPeopleCount?: number
  commitFromPeoples?: { commitFromPeopleId: number; commitFromPeopleName: string; afterSaleCount: number }[]
  goods?: { goodsId: number; goodsName: string; afterSaleCount: number }[]
  refundStatusParent1Count?: number
  refundStatusParent2Count?: number
  refundStatusLower1Count?: number
  refundStatusLower2Count?: number
  goodsAmountReceivable?: number
  goodsAmountRefund?: number
}

export interface CaseFilter extends Filter {
  /** 1 not received, 2 damaged */
  afterSaleType: keyof typeof caseTypes | ''
}

/** 1 to be handled, 2 passed on, 3 closed, 4 finished */
function queryOf(agentStatus: number, filter: CaseFilter, { number = 1, last }: Partial<Page<Case>> = {}) {
  const type = filter.afterSaleType && caseTypes[filter.afterSaleType]
  return { ...filter, agentStatus, checkModel: type, checkSelectVal: type, commitToPeopleId: '', lastId: last?.id ?? '', limitTime: '', pageNo: number }
}

export const listCases = async (agentStatus: number, page: Page<Case>, filter: CaseFilter) =>
  (await $http.get<Case[]>('/api/afterSale/list', { params: queryOf(agentStatus, filter, page) })).data
export const countCases = async (agentStatus: number, filter: CaseFilter) =>
  (await $http.get<CaseNote>('/api/afterSale/getNote', { params: queryOf(agentStatus, filter) })).data
export const countFinished = async () =>
  (await $http.get<{ completeCount: number }>('/api/afterSale/getYWJCount')).data.completeCount

export const refundCaseBelow = ({ id }: Case) => $http.post<{ refundSuccessTimeLower: string }>('/api/afterSale/successRefund', { id })

/** What has happened to a case; the text is markup. */
export interface Progress {
  processTime: string
  processContent: string
  afterSaleProcessImgs?: string[] | null
  afterSaleProcessVideos?: string[] | null
}

export interface CaseInFull extends OrderedGoods {
  id: number | string
  /** in words, as the lists are called */
  agentStatus?: string
  /** "1": the member may agree or refuse */
  agreeFlag: string | number
  /** "1": the member may take back what they passed on */
  revokeFlag: string | number
  commitFromPeopleName: string
  commitToPeopleName?: string
  /** set while money is on its way back */
  refundStatus?: string | number | null
  receiverName: string
  receiverPhone: string
  address: string
  orderNos: string[]
  afterSaleTrackings: { trackingNo: string; afterSaleTimes: number }[]
  afterSaleReasonWtj?: string
  afterSaleReasonLpj?: string
  afterSalePercent?: string | number
  afterSaleDesc?: string
  customerRequirement?: string
  /** "2": progress texts name parcels that can be followed */
  resultType?: string | number
  afterSaleProcesses?: Progress[] | null
  evidenceImageUrls?: string[] | null
  videoUrl?: string
  poster?: string
}

export const getCase = async (damaged: boolean, id = '') =>
  (await $http.get<CaseInFull>(`/api/afterSale/${damaged ? 'getLpj' : 'getWtj'}`, { params: { id } })).data

export const decideCase = async (way: 'agree' | 'refuse' | 'revoke', id: number | string, refuseReason?: string) =>
  (await $http.post(`/api/afterSale/${way}`, { id, refuseReason })).message
