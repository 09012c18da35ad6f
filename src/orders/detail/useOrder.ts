import { watch } from 'vue'
import { toQuery } from '@/core/servers/http'
import { useRecord } from '@/core/servers/requests'
import { useQuery } from '@/core/screens/screen'
import { readUser } from '@/core/servers/session'
import { settings } from '@/core/servers/settings'
import { updateShare } from '@/core/phone/share'
import type { getOrder } from '../api'

/** The order that the screen's address names, and the card that leads others to this screen. */
export function useOrder(name: 'orderDetailView' | 'orderReceipt', get: typeof getOrder) {
  const { orderNo = '', peopleId = String(readUser()?.peopleId ?? '') } = useQuery()
  const order = useRecord(() => get({ orderNo, peopleId }))

  // ends with the screen: a late answer leaves the next screen's card alone
  watch(order.record, (found) => {
    const href = `${settings.sites[0]}/${name}?${toQuery({ orderNo, peopleId })}`
    updateShare({ title: '订单详情', content: '', href, thumbs: found ? [found.goodsImageUrl] : [] })
  })
  return { orderNo, peopleId, order }
}
