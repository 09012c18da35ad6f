export { useOrdersHandover } from './handover'
