export { target as depositTarget } from './leaving/deposit'
export { useExits } from './leaving/handover'
