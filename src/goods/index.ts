export { useGoodsPicks } from './handover'
