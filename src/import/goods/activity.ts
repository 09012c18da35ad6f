import { serverNow } from '@/core/values/time'
import type { GoodsActivity } from './api'

const hour = 3_600_000
const day = 24 * hour

/** How long an activity goes on, by the server's clock: in days begun, on the last one in hours. */
export function timeLeft({ endTime }: Pick<GoodsActivity, 'endTime'>, now = serverNow().getTime()) {
  const left = endTime - now
  if (left < 0) return '00:00:00'
  return left < day ? `${Math.ceil(left / hour)}小时` : `${Math.ceil(left / day)}天`
}
