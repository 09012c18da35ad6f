import type { RouteLocationRaw } from 'vue-router'
import type { Id } from '@/core/values/record'
import { kinds } from './api'

export interface ListedActivity {
  id: Id
  activityName?: string
  activityType?: number
  /** of a draw, 5: on a grid */
  activityStyle?: number
  /** of an incentive, 1: for sales, else for new members */
  dimension?: number
}

/** The screen of an activity, by its kind. */
export function activityRoute({ id, activityName, activityType, activityStyle, dimension }: ListedActivity): RouteLocationRaw {
  if (activityType === kinds.quiz) return { name: 'answers', query: { id } }
  if (activityType === kinds.incentive) return { name: dimension === 1 ? 'salesIncentive' : 'investmentIncentive', query: { id } }
  return drawRoute({ id, activityName, activityStyle })
}

/** Where the prizes of an activity are drawn, also those of a quiz. */
export const drawRoute = ({ id, activityName, activityStyle }: ListedActivity): RouteLocationRaw =>
  ({ name: activityStyle === 5 ? 'luckyGridDraw' : 'luckyDraw', query: { id, activityName } })
