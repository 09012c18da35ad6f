import { $http } from '@/core/http'
import { readUser } from '@/core/session'
import type { Page } from '@/ui/list/list'
import { priceRecord, specItems, type Id, type SentRecord, type SentSpecs } from '../goods/api'

/** The goods with its terms of delivery by the pallet. The platform's own staff buy at no listed price. */
export async function getLogisticsPrice(id: Id) {
  const { data } = await $http.get<SentRecord | null>('/api/goods/getPrice', { params: { id } })
  if (!data) return undefined
  return priceRecord(readUser()?.level === 1 ? { ...data, retailPrice: null, agentPrice: null } : data)
}

export const getLogisticsSpecs = async (id: Id) =>
  specItems((await $http.get<SentSpecs>('api/goods/getLogisticsGoodsSpec', { params: { id } })).data)

export interface LogisticsApplication {
  address: string
  receiveName: string
  receivePhone: string
  goodsPieces: number
  goodsType?: string
  goodsId: Id
}
export const apply = (application: LogisticsApplication) => $http.post('/api/logisticsApply/save', application)

/** 1 waits, 2 approved, 3 ordered, 4 refused, 5 lapsed */
export type ApplicationStatus = 1 | 2 | 3 | 4 | 5
export const statuses: Record<ApplicationStatus, { name: string; look: string }> = {
  1: { name: '申请中', look: 'wait' },
  2: { name: '已同意', look: 'bad' },
  3: { name: '已下单', look: '' },
  4: { name: '已拒绝', look: 'bad' },
  5: { name: '已失效', look: 'hint' },
}

export interface ApplicationRow {
  id: Id
  goodsImageUrl: string
  goodsName: string
  status: ApplicationStatus
  applyTime: string
  goodsPieces: Id
}
export const listApplications = async ({ number }: Page<ApplicationRow>) =>
  (await $http.get<ApplicationRow[] | null>('/api/logisticsApply/list', { params: { pageNo: number } })).data

export interface ApplicationDetail extends Omit<ApplicationRow, 'id' | 'applyTime'> {
  remarks?: string | null
  receiverName: string
  receiverPhone: string
  address: string
  goodsId: Id
  retailPrice: Id
  /** what the delivery costs more */
  freight?: Id | null
  /** 0 nothing to order, 1 until `expireTime`, 2 too late */
  commitFlag: Id
  expireTime?: string | null
}
export const getApplication = async (id?: Id) => (await $http.get<ApplicationDetail>('api/logisticsApply/get', { params: { id } })).data
export const placeOrder = (id: Id | undefined, goodsId: Id) => $http.post('api/logisticsApply/placeOrder', { id, goodsId })

/** Address of a course; none for members who may not watch it. */
export const getCourseUrl = async (id: Id) =>
  (await $http.get<{ courseUrl?: string | null } | null>('/api/course/get', { params: { id } })).data?.courseUrl
