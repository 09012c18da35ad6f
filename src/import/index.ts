export { getGoodsSpec, getInfo, getPriceNew, toScope, type GoodsInfo, type GoodsPriceRecord, type ServiceScope as Scope, type SpecItem } from './goods/api'
export { default as ServiceScope } from './goods/ServiceScope.vue'
export { useImportHandover } from './handover'
export * from './lines/lines'
