import { useFee } from '@/checkout'
import { messenger } from '@/core/phone/messenger'
import { tellChange } from '@/core/screens/changes'
import { once, useRecord } from '@/core/servers/requests'
import { onShown, useQuery } from '@/core/screens/screen'
import { readUser } from '@/core/servers/session'
import { useSettling } from '@/core/servers/settling'
import { sameId } from '@/core/values/record'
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
  const found = useRecord(() => fetchApplication(applyId), { of: 'application', id: () => applyId })
  const { record: application, renew } = found
  onShown(({ first }) => void (first || renew()))
  const isOwn = () => sameId(application.value?.peopleId, readUser()?.peopleId)

  const settle = useSettling(`filed application ${applyId}`, { word: '提交', isDone: async () => !(await fetchApplication(applyId)).commitFlag })
  // both resolve once the member has been told that it is done
  async function submit(proof: string) {
    const said = await settle(proof, (sent) => $tool.loading('正在提交申请', submitApplication(applyId, sent)))
    tellChange('application', applyId)
    $tool.showMessage(said || '提交成功')
  }
  const settleRefusal = useSettling(`refused application ${applyId}`, { word: '拒绝', isDone: async () => !(await fetchApplication(applyId)).refuseFlag })
  async function refuse(reason: string) {
    const said = await settleRefusal(reason, (sent) => refuseApplication(applyId, sent))
    tellChange('application', applyId)
    $tool.showMessage(said || '已拒绝')
  }
  const fee = useFee(() => (isOwn() ? '' : applyId))
  const payFee = once(async () => {
    if (!(await canPay()) || !(await $tool.showConfirm(feeQuestion))) return
    // submitted after all, though no answer came: then no fee is due
    if (await settle.findEarlier()) {
      $tool.showMessage('提交成功')
      return void (await renew())
    }
    if (await fee.findEarlier()) {
      $tool.showMessage('支付成功')
      return void (await renew())
    }
    await openCashier(await $tool.loading('正在提交申请', placeFee({ id: application.value!.id, tradeType: 1 })), isOwn() ? { from: 'apply' } : { from: 'push', applyId })
  })
  return { found, application, submit, refuse, payFee, fromType }
}
