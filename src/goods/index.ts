export { listCategories, type Choice } from './api'
export { useGoodsPicks } from './handover'
