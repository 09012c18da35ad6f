export { useCheckoutHandover } from './handover'
