import { onScopeDispose, watch } from 'vue'
import { keepsRefused } from '@/core/screens/entries'
import { useVisible } from '@/core/screens/screen'
import { $tool } from '@/core/screens/tool'
import { Failure } from '@/core/servers/http'
import { isSending } from '@/core/servers/sending'
import type { ImportGoods } from '../goods/useGoods'
import { goodsOf, useImportHandover, type WaitingEntry } from '../handover'
import { suggestionOf } from '../lines/useChecks'
import { emptyRecipient } from './recipient'
import { customerOf, type SentOrders } from './saved'
import type { Entry } from './useEntry'

/** Why the server didn't take them, with the address that it would understand. Without its answer, they may be there already. */
function reasonOf(failure: Failure): string {
  const better = suggestionOf(failure)?.recommendedAddress
  return (failure.code && '导入没有成功：') + failure.message.replace(/^第\s*\d*\s*条[,，]?/, '') + (better ? `，建议地址：${better}` : '')
}

/**
 * Members may leave while an import is on its way. What it didn't save stands here when they open the import of that goods
 * again, with the reason; also after a new start of the app, for as long as nobody knows what became of it.
 */
export function useWaiting({ query, goodsId }: ImportGoods, entry: Entry, settle: { isOpen(customer?: string): boolean; unanswered(): SentOrders[] }) {
  keepsRefused()
  const handover = useImportHandover()
  const visible = useVisible()
  const goods = goodsOf(query)
  let isLeft = false
  onScopeDispose(() => (isLeft = true))

  const sayOpen = () => $tool.showMessage('上次导入没有收到答复。再次导入会先核对。')
  function putBack(left: WaitingEntry) {
    delete handover.waiting[goods]
    entry.restore(left)
    if (settle.isOpen()) sayOpen()
    else if (left.reason) void $tool.showAlert(left.reason, { title: '上次导入', isReport: true })
  }
  // the goods may have specs, of which one is chosen in a moment
  watch(() => (visible.value && goodsId.value ? handover.waiting[goods] : undefined), (left) => left && putBack(left), { immediate: true })

  watch(goodsId, () => {
    if (!entry.isUntouched() || isSending()) return
    const orders = settle.unanswered().flatMap((sent) => sent.orders).filter((one) => settle.isOpen(customerOf(one)))
    if (!orders.length) return
    const text = orders.map((one) => [one.address, one.receiverName, one.receiverPhone, one.goodsPieces].join('，')).join('\n')
    entry.restore({ way: 'batch', text, errorText: '', pasted: '', others: '', recipient: emptyRecipient(), goodsId: goodsId.value, reason: '' })
    sayOpen()
  }, { immediate: true })

  return {
    /** The import has failed, or left something over. */
    keep(error?: unknown) {
      if (!isLeft || entry.isUntouched()) return
      const reason = error instanceof Failure && error.message ? reasonOf(error) : ''
      handover.waiting[goods] = { ...entry.read(), goodsId: goodsId.value, reason }
      if (reason) $tool.showMessage(`${reason}\n收件信息留在该商品的导入页`, 5000)
    },
  }
}
