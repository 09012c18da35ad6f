/**
 * Orders on their way: saved by a member, reconciled and submitted up the chain, paid, exported, shipped, refunded.
 * `orders` is the store; everything a member does or sees is a function with the world and the member's id.
 */
export * from './actions'
export type { Line } from './draft'
export * from './consumers'
export * from './inShops'
export * from './list'
export * from './lookups'
export type { Order, Parcel } from './order'
export { parcelSteps } from './parcels'
export * from './refundList'
export * from './refunds'
export * from './rows'
export * from './save'
export { orders } from './store'
