export { isOnTrial } from './invite/api'
