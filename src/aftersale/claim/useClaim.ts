import { ref, shallowRef } from 'vue'
import { back } from '@/core/back'
import { holdReload } from '@/core/reload'
import { once, outcome } from '@/core/requests'
import { router } from '@/core/router'
import { useQuery } from '@/core/screen'
import { $tool } from '@/core/tool'
import { useOrdersHandover } from '@/orders'
import { getClaimableOrder, isInvoiced, sendClaim, type ClaimableOrder, type ClaimType } from './api'

/** Back to the orders, which then show what was claimed. */
async function toOrders() {
  useOrdersHandover().needRefersh = '1'
  await back()
  if (router.currentRoute.value.name !== 'order') await router.replace({ name: 'order', query: { queryFlag: '1' } })
}

/** The order that something is claimed for, its chosen parcels, and the way of the claim to the server. */
export function useClaim(type: ClaimType, loaded: (order: ClaimableOrder) => void) {
  const { orderNo = '' } = useQuery()
  const order = shallowRef<ClaimableOrder>()
  const failed = shallowRef(false)
  const trackingNos = ref<string[]>([])
  holdReload(() => trackingNos.value.length > 0)

  async function load() {
    failed.value = false
    await getClaimableOrder(orderNo, type).then((found) => loaded((order.value = found)), () => (failed.value = true))
  }
  void load()

  async function warnOfInvoice() {
    if (!(await isInvoiced(orderNo).catch(() => false))) return
    if (!(await $tool.showConfirm('如发生售后退款,将影响该订单的发票金额', { title: '温馨提示' }))) await back()
  }
  void warnOfInvoice()

  /** Whether the claim has arrived although no answer came: its parcels are then taken. */
  async function hasArrived() {
    const { orderTrackings } = await getClaimableOrder(orderNo, type)
    return orderTrackings?.some((parcel) => trackingNos.value.includes(parcel.trackingNo) && parcel.afterSaleStatus === '1')
  }

  const submit = once(async (problem: string, claim: () => object) => {
    if (!trackingNos.value.length) return $tool.showMessage('请选择运单号')
    if (problem) return $tool.showMessage(problem)
    if (!(await $tool.showConfirm('确认要提交吗？'))) return

    const filled = { orderNo, trackingNos: trackingNos.value, ...claim() }
    const result = await outcome(() => $tool.loading('正在提交', sendClaim(type, filled)))
    if (result.is === 'refused') return $tool.showFailure(result.failure)
    if (result.is === 'unknown') {
      const arrived = await $tool.loading('正在核对', hasArrived().catch(() => undefined))
      if (!arrived) return $tool.showMessage(`网络中断，${arrived === undefined ? '还不知道有没有' : '还没有'}提交成功。填写的内容都在，请稍后再试`)
    }
    $tool.showMessage(result.is === 'done' ? result.value : '提交成功')
    await toOrders()
  })

  return { order, failed, trackingNos, load, submit }
}
export type Claim = ReturnType<typeof useClaim>
