import type { World } from '..'

export interface Notification {
  id: number
  /** 1 orders, 2 members, 3 other */
  type: 1 | 2 | 3
  title: string
  summary: string
  createDate: string
  /** 1 in the app, 2 web page, 3 mini program, 4 pictures */
  linkUrlType: 1 | 2 | 3 | 4 | null
  linkUrl: string
}

/** What one kind of event tells a member; what lies ahead is left out afterwards. */
export type Teller = (world: World, peopleId: number) => Notification[]

/** where a touch leads */
export const toPage = (linkUrl: string) => ({ linkUrlType: 1, linkUrl }) as const
/** the message says it all */
export const toNothing = { linkUrlType: null, linkUrl: '' } as const
