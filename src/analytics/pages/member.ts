import { readUser } from '@/core/servers/session'

export const memberLevel = () => Number(readUser()?.level)
/** Whom the platform looks at, and whom a distributor does. */
export const belowOf = (level: number) => (level === 1 ? '经销商' : level === 2 ? '客户' : '')
