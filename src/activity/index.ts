export { fetchActivity, fetchRules, fetchSharer, kinds, stages, type ActivityDetail } from './api'
export { fetchWelfare, welfareGoal, type Welfare } from './monthly/api'
export { drawRoute } from './open'
export { useStage } from './stage'
