import { $http } from '@/core/http'
import type { Code, Id, Text } from './api'

/**
 * Areas by name: province, then cities, then districts, each level's names joined by ","; empty for all of a province.
 * Where a piece costs more, a district carries its surcharge.
 */
export type AreaMap = Record<string, '' | null | Record<string, string | Record<string, Id>>>

/** What the information panels show; each panel loads its own part. */
export interface GoodsInfo {
  goodsOrigin?: Text
  goodsSpecifications?: Text
  goodsPacking?: Text
  goodsExp?: Text
  supplierNames?: Text
  /** days in which damage, or a parcel that didn't come, can be reported */
  afterSaleTimeLimit?: Code
  afterSaleWtjTimeLimit?: Code
  countNum?: Code
  shareNum?: Code
  goodsIntroduce?: Text
  supportExpress?: Text
  goodsDelivery?: Text
  serviceScopeNew?: {
    notSendAreaDetails?: AreaMap | null
    notSendRemarks?: Text
    /** by the title of their group */
    postageSubsidiesMap?: Record<string, AreaMap> | null
  } | null
  presaleInstructions?: Text
  aftersaleInstructions?: Text
}

const calls = ['getDetail', 'getExpress', 'getInstructions'] as const
export const getInfo = async (panel: number, id: Id, goodsType?: Id) =>
  (await $http.get<GoodsInfo | null>(`api/goods/${calls[panel]}`, { params: { id, goodsType } })).data ?? {}
