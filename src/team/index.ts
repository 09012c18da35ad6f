export { isOnTrial, sendProofs } from './invite/api'
