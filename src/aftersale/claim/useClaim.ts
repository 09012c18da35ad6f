import { ref, watch } from 'vue'
import { wasLeft } from '@/core/screens/answers'
import { back, backTo } from '@/core/screens/back'
import { tellChange } from '@/core/screens/changes'
import { useInSight } from '@/core/screens/layer'
import { once, useRecord } from '@/core/servers/requests'
import { useQuery } from '@/core/screens/screen'
import { useSettling } from '@/core/servers/settling'
import { $tool } from '@/core/screens/tool'
import { getClaimableOrder, isInvoiced, sendClaim, type ClaimableOrder, type ClaimType } from './api'

/** The order that something is claimed for, its chosen parcels, and the way of the claim to the server. */
export function useClaim(type: ClaimType, loaded: (order: ClaimableOrder) => void) {
  const { orderNo = '' } = useQuery()
  const trackingNos = ref<string[]>([])
  const order = useRecord(() => getClaimableOrder(orderNo, type))
  watch(order.record, (found) => found && loaded(found), { flush: 'sync' })

  const inSight = useInSight()
  async function warnOfInvoice() {
    if (!(await isInvoiced(orderNo).catch(() => false))) return
    let accepted: boolean
    do {
      await inSight()
      accepted = await $tool.showConfirm('如发生售后退款,将影响该订单的发票金额', { title: '温馨提示' })
      // another screen has closed the question: it comes again with this one
    } while (!accepted && wasLeft())
    if (!accepted) await back()
  }
  void warnOfInvoice()

  /** A claim that has arrived has taken its parcels. */
  const settle = useSettling(`claim ${type} ${orderNo}`, {
    word: '提交',
    keeps: (claim: { trackingNos: string[] }) => claim.trackingNos,
    async isDone(claimed) {
      const { orderTrackings } = await getClaimableOrder(orderNo, type)
      const taken = orderTrackings?.filter((parcel) => parcel.afterSaleStatus === '1').map((parcel) => parcel.trackingNo)
      return claimed.every((trackingNo) => taken?.includes(trackingNo))
    },
  })

  const submit = once(async (problem: string, claim: () => object) => {
    if (!trackingNos.value.length) return $tool.showMessage('请选择运单号')
    if (problem) return $tool.showMessage(problem)
    if (!(await $tool.showConfirm('确认要提交吗？'))) return

    const filled = { orderNo, trackingNos: trackingNos.value, ...claim() }
    $tool.showMessage((await settle(filled, (sent) => $tool.loading('正在提交', sendClaim(type, sent)))) || '提交成功')
    tellChange('order', orderNo)
    tellChange('afterSale')
    await backTo('order')
  })

  return { order, trackingNos, submit }
}
export type Claim = ReturnType<typeof useClaim>
