export { getGoodsSpec, getPriceNew, type GoodsPriceRecord, type SpecItem } from './goods/api'
export { useImportHandover } from './handover'
export * from './lines/lines'
