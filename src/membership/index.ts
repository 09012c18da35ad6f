export { useExits } from './leaving/handover'
