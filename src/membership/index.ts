export { target as depositTarget } from './leaving/deposit'
