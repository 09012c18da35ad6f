import { router } from '@/core/screens/router'
import type { Climber } from './api'

/** Opens a shopkeeper's road; somebody without any name can't be opened. */
export async function openDetail({ assessmentId, peopleId, nickName, headImageUrl: headImgUrl }: Climber, { withBoth }: { withBoth: boolean }) {
  if (!assessmentId && !peopleId) return
  const whose = assessmentId ? { assessmentId, ...(withBoth && { peopleId }) } : { peopleId }
  await router.push({ name: 'upgradeDetail', query: { ...whose, nickName, headImgUrl } })
}
