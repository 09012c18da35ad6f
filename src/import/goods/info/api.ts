import { $http } from '@/core/servers/http'
import { count, number, record, text, type Id } from '@/core/values/record'
import type { AreaMap } from './areas'

export interface ServiceScope {
  notSendAreaDetails: AreaMap | null
  notSendRemarks: string
  /** by the title of their group */
  postageSubsidiesMap: Record<string, AreaMap>
}
export const toScope = record<ServiceScope>({ notSendAreaDetails: (areas) => areas ?? null, notSendRemarks: text, postageSubsidiesMap: (groups) => groups ?? {} })

/** What the information panels show; each panel loads its own part. */
export interface GoodsInfo {
  goodsOrigin: string
  goodsSpecifications: string
  goodsPacking: string
  goodsExp: string
  supplierNames: string
  /** days in which damage, or a parcel that didn't come, can be reported; 0 for no limit */
  afterSaleTimeLimit: number
  afterSaleWtjTimeLimit: number
  countNum: number | undefined
  shareNum: number | undefined
  goodsIntroduce: string
  supportExpress: string
  goodsDelivery: string
  serviceScopeNew: ServiceScope | undefined
  presaleInstructions: string
  aftersaleInstructions: string
}
const toInfo = record<GoodsInfo>({
  goodsOrigin: text, goodsSpecifications: text, goodsPacking: text, goodsExp: text, supplierNames: text,
  afterSaleTimeLimit: count, afterSaleWtjTimeLimit: count, countNum: number, shareNum: number, goodsIntroduce: text,
  supportExpress: text, goodsDelivery: text, serviceScopeNew: (scope: ServiceScope | null) => scope ? toScope(scope) : undefined,
  presaleInstructions: text, aftersaleInstructions: text,
})

const panels = ['getDetail', 'getExpress', 'getInstructions'] as const
export const getInfo = async (panel: number, goods: Id, goodsType?: Id) =>
  toInfo((await $http.get<GoodsInfo | null>(`api/goods/${panels[panel]}`, { params: { id: goods, goodsType } })).data ?? ({} as GoodsInfo))
