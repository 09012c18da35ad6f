import { $http } from '@/core/servers/http'
import { count, number, record, text, type Id } from '@/core/values/record'

export type ServiceScope = ReturnType<typeof toScope>
export const toScope = record({
  notSendAreaDetails: (areas) => areas ?? null, notSendRemarks: text,
  /** by the title of their group */
  postageSubsidiesMap: (groups) => groups ?? {},
})

/** What the information panels show; each panel loads its own part. */
export type GoodsInfo = ReturnType<typeof toInfo>
const toInfo = record({
  goodsOrigin: text, goodsSpecifications: text, goodsPacking: text, goodsExp: text, supplierNames: text,
  /** days in which damage, or a parcel that didn't come, can be reported; 0 for no limit */
  afterSaleTimeLimit: count,
  afterSaleWtjTimeLimit: count, countNum: number, shareNum: number, goodsIntroduce: text, supportExpress: text,
  goodsDelivery: text,
  /** in words, for goods without the tables below */
  serviceScope: text, serviceScopeNew: (scope: ServiceScope | null) => scope ? toScope(scope) : undefined,
  presaleInstructions: text, aftersaleInstructions: text,
})

const panels = ['getDetail', 'getExpress', 'getInstructions'] as const
export const getInfo = async (panel: number, goods: Id, goodsType?: Id) =>
  toInfo((await $http.get<GoodsInfo | null>(`api/goods/${panels[panel]}`, { params: { id: goods, goodsType } })).data ?? ({} as GoodsInfo))
