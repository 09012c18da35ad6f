import { back, liesBehind } from '@/core/screens/back'
import { router } from '@/core/screens/router'

/** The exam was opened from the member's own road, alone or within the index. */
const isFromRoad = () => liesBehind('myUpgradeProgress', 'assess')

/** Leaves exam or result for the member's road: back to it, or it takes their place. */
export async function toProgress() {
  if (isFromRoad()) await back()
  else await router.replace({ name: 'myUpgradeProgress' })
}

/** For `onBack`: the usual step back where that leads to the road. */
export async function answerBackStep() {
  if (isFromRoad()) return false
  await toProgress()
  return true
}
