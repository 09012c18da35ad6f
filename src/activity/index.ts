export { fetchActivity, fetchRules, fetchSharer, kinds, prizeKinds, stages, type ActivityDetail, type ActivityPrize } from './api'
export { fetchWelfare, welfareGoal, type Welfare } from './monthly/api'
export { activityRoute, drawRoute, type ListedActivity } from './open'
