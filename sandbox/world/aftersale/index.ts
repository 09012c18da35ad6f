/**
 * After-sale cases: filed for a shipped order, passed on or refused along the chain, finished by the platform, which
 * then pays back. `afterSales` is the store; what members do and see are functions.
 */
export * from './actions'
export { caseWords } from './case'
export type { Case } from './case'
export * from './list'
export { afterSales } from './store'
