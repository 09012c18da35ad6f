import { $http } from '@/core/servers/http'
import { count, list, record, text } from '@/core/values/record'
import { daysIn } from './month'

/** What a day of the calendar is about, in the colours that staff gave it. */
export type DayTheme = ReturnType<typeof toTheme>
const toTheme = record({ activityTheme: text, themeBackgroundColor: text, themeTextColor: text })

/** The themes of a month by day, "06-18". The server sends each day as a record of its own. */
export async function fetchMonth(year: number, month: number): Promise<Partial<Record<string, DayTheme>>> {
  const params = { beginDay: `${year}-${month}-1`, endDay: `${year}-${month}-${daysIn({ year, month })}` }
  const { data } = await $http.get<Record<string, DayTheme>[] | null>('api/activityDaily/calendar', { params })
  return Object.fromEntries(list(data).flatMap(Object.entries).map(([day, theme]: [string, DayTheme | null]) => [day, toTheme(theme ?? ({} as DayTheme))]))
}

type PlanNode = ReturnType<typeof toNode>
const toNode = record({
  nodeTime: text, nodeContent: text,
  /** look of its card, 0 to 5 */
  backgroundNo: count,
})
/** What is promoted at which time of a day. */
export type DayPlan = ReturnType<typeof toPlan>
const toPlan = record({
  /** the date */
  activityDay: text,
  nodes: (nodes: PlanNode[] | null) => list(nodes, toNode),
  bannerImageUrl: text,
  /** a web address, or a page of the mini program */
  jumpAddress: text,
})
/** Nothing for a day without one. */
export async function fetchPlan(day: string): Promise<DayPlan | undefined> {
  const { data } = await $http.get<DayPlan | null>('api/activityDaily', { params: { day } })
  return data ? toPlan(data) : undefined
}
