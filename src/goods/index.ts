export { listCategories } from './api'
export { useGoodsPicks } from './handover'
