import { $http } from '@/core/servers/http'
import { amount, count, id, list, record, sameId, text, type Id } from '@/core/values/record'
import { readUser } from '@/core/servers/session'
import type { Page } from '@/ui/list/list'
import { getSpecs, toPriceRecord, type GoodsPriceRecord } from '../goods/api'

/** The goods with its terms of delivery by the pallet. The platform's own staff buy at no listed price. */
export async function getLogisticsPrice(goods: Id) {
  const { data } = await $http.get<GoodsPriceRecord | null>('/api/goods/getPrice', { params: { id: goods } })
  if (!data) return undefined
  const known = toPriceRecord(data)
  return readUser()?.level === 1 ? { ...known, retailPrice: '--', agentPrice: '--' } : known
}

export const getLogisticsSpecs = (goods: Id) => getSpecs('api/goods/getLogisticsGoodsSpec', goods)

export interface LogisticsApplication {
  address: string
  receiveName: string
  receivePhone: string
  goodsPieces: number
  goodsType?: string
  goodsId: Id
}
/** by what it is known again */
export type Filed = Pick<LogisticsApplication, 'goodsId' | 'goodsPieces' | 'receivePhone'>
export const apply = (application: LogisticsApplication) => $http.post('/api/logisticsApply/save', application)

/** 1 waits, 2 approved, 3 ordered, 4 refused, 5 lapsed */
type ApplicationStatus = 1 | 2 | 3 | 4 | 5
const statuses: Record<ApplicationStatus, { name: string; look: string }> = {
  1: { name: '申请中', look: 'wait' },
  2: { name: '已同意', look: 'bad' },
  3: { name: '已下单', look: '' },
  4: { name: '已拒绝', look: 'bad' },
  5: { name: '已失效', look: 'hint' },
}
export const statusOf = ({ status }: { status: number }) => statuses[status as ApplicationStatus] ?? { name: '', look: '' }

export type ApplicationRow = ReturnType<typeof toRow>
const toRow = record({ id, goodsImageUrl: text, goodsName: text, status: count, applyTime: text, goodsPieces: count })
export const listApplications = async ({ number: pageNo }: Page<ApplicationRow>) =>
  list((await $http.get<ApplicationRow[] | null>('/api/logisticsApply/list', { params: { pageNo } })).data, toRow)

export type ApplicationDetail = ReturnType<typeof toDetail>
const toDetail = record({
  goodsImageUrl: text, goodsName: text, status: count, goodsPieces: count, remarks: text, receiverName: text, receiverPhone: text,
  address: text, goodsId: id, retailPrice: amount,
  /** what the delivery costs more */
  freight: count,
  /** 0 nothing to order, 1 until `expireTime`, 2 too late */
  commitFlag: count,
  expireTime: text,
})
export const getApplication = async (application?: Id) =>
  toDetail((await $http.get<ApplicationDetail>('api/logisticsApply/get', { params: { id: application } })).data)
/** The newest applications; whether one is this tells its own page. */
export const findFiled = async ({ goodsId, goodsPieces, receivePhone }: Filed) =>
  (await listApplications({ number: 1, size: 20 })).map((row) => ({
    id: row.id,
    time: row.applyTime,
    async isIt() {
      if (row.goodsPieces !== goodsPieces) return false
      const filed = await getApplication(row.id)
      return sameId(filed.goodsId, goodsId) && filed.receiverPhone === receivePhone
    },
  }))
export const placeOrder = (application: Id | undefined, goodsId: Id) => $http.post('api/logisticsApply/placeOrder', { id: application, goodsId })

/** Address of a course; none for members who may not watch it. */
export const getCourseUrl = async (course: Id) =>
  text((await $http.get<{ courseUrl?: string | null } | null>('/api/course/get', { params: { id: course } })).data?.courseUrl)
