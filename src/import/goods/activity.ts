import { serverNow } from '@/core/values/time'
import type { GoodsActivity } from './api'

const day = 86_400_000

/** How long an activity goes on, by the server's clock: in days begun, or nothing once it has ended. */
export function timeLeft({ endTime }: Pick<GoodsActivity, 'endTime'>, now = serverNow().getTime()) {
  const left = endTime - now
  return left < 0 ? '00:00:00' : `${Math.ceil(left / day)}天`
}
