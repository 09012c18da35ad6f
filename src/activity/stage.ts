import { computed } from 'vue'
import { countdown } from '@/core/screens/screen'
import { parseDate, serverNow } from '@/core/values/time'
import { stages, type ActivityDetail } from './api'

/** How far an activity is by now, and the seconds `left` until one begins that is awaited: it does so without being loaded again. */
export function useStage(activity: () => Pick<ActivityDetail, 'activityStatus' | 'startTime'> | undefined) {
  const lag = serverNow(0).getTime()
  const isSoon = () => activity()?.activityStatus === stages.soon
  const left = countdown(() => (isSoon() ? (parseDate(activity()?.startTime)?.getTime() ?? 0) - lag : 0))
  return { left, stage: computed(() => (isSoon() && !left.value ? stages.running : (activity()?.activityStatus ?? stages.running))) }
}
