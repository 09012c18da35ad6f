import { back } from '@/core/screens/back'
import { router } from '@/core/screens/router'

/** The screen from which the exam was opened: the member's own road, alone or within the index. */
function liesBehind() {
  const { back: behind } = history.state as { back?: string }
  return Boolean(behind) && ['myUpgradeProgress', 'assess'].includes(String(router.resolve(behind!).name))
}

/** Leaves exam or result for the member's road: back to it, or it takes their place. */
export async function toProgress() {
  if (liesBehind()) await back()
  else await router.replace({ name: 'myUpgradeProgress' })
}

/** For `onBack`: the usual step back where that leads to the road. */
export async function answerBackStep() {
  if (liesBehind()) return false
  await toProgress()
  return true
}
