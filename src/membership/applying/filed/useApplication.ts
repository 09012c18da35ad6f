import { messenger } from '@/core/phone/messenger'
import { once, useRecord } from '@/core/servers/requests'
import { onShown, useQuery } from '@/core/screens/screen'
import { useSettling } from '@/core/servers/settling'
import { $tool } from '@/core/screens/tool'
import { openCashier, placeFee } from '../fee'
import { fetchApplication, refuseApplication, submitApplication } from './api'

/** Phones can pay even where the messenger doesn't answer for it. */
async function canPay() {
  if ((await messenger.checkPayment()) || /iPhone|Android/.test(navigator.userAgent)) return true
  $tool.showMessage(`当前客户端不支持支付功能：${navigator.userAgent}`)
  return false
}

/** The application that the address names, read anew after each detour: it may have been paid. */
export function useApplication(feeQuestion: string) {
  const { applyId = '', fromType } = useQuery()
  const { record: application, failure, load } = useRecord(() => fetchApplication(applyId))
  onShown(({ first }) => void (first || load()))

  const settle = useSettling<string>('filed application', {
    word: '提交',
    isDone: async (id) => !(await fetchApplication(id)).commitFlag,
    concerns: (id) => id === applyId,
  })
  // both resolve once the member has been told that it is done
  async function submit(proof: string) {
    const said = await settle(applyId, () => $tool.loading('正在提交申请', submitApplication(applyId, proof)))
    $tool.showMessage(said || '提交成功')
  }
  const settleRefusal = useSettling<string>('refused application', {
    word: '拒绝',
    isDone: async (id) => !(await fetchApplication(id)).refuseFlag,
    concerns: (id) => id === applyId,
  })
  async function refuse(reason: string) {
    $tool.showMessage((await settleRefusal(applyId, () => refuseApplication(applyId, reason))) || '已拒绝')
  }
  const payFee = once(async () => {
    if (!(await canPay()) || !(await $tool.showConfirm(feeQuestion))) return
    // submitted after all, though no answer came: then no fee is due
    if (await settle.findEarlier()) {
      $tool.showMessage('提交成功')
      return void (await load())
    }
    await openCashier(await $tool.loading('正在提交申请', placeFee({ id: application.value!.id, tradeType: 1 })))
  })
  return { application, failure, load, submit, refuse, payFee, fromType }
}
