import type { Ref } from 'vue'
import { loadRegionTree, regionTree } from '@/address'
import type { Failure } from '@/core/http'
import { once, outcome } from '@/core/requests'
import { $tool } from '@/core/tool'
import { openOrders } from '@/orders'
import type { ImportGoods } from '../goods/useGoods'
import { splitLines } from '../lines/lines'
import { mostPieces, ordersOf, settleRefusal, suggestionOf } from '../lines/useChecks'
import { recognizeAddress } from '../recognition/recognizeAddress'
import { countImportUse } from '../usage'
import { saveOrders } from './api'
import { recipientItem, recipientProblem } from './recipient'
import { savedOf, useUnansweredImport, type SentOrder } from './unanswered'
import type { Entry } from './useEntry'

/** "导入": what was entered becomes orders, each of them exactly once. */
export function useImporting(goods: ImportGoods, entry: Entry, firstSendTime: Ref<string>) {
  const { way, batch, recipient } = entry
  const unanswered = useUnansweredImport()

  /** What is to be sent; nothing where something is missing or wrong. */
  function collect(): SentOrder[] | undefined {
    if (way.value === 'batch') {
      const lines = splitLines(batch.text.value)
      return ordersOf(batch, lines, { spaces: 'all', most: mostPieces })?.map((item, i) => ({ item, line: lines[i] }))
    }
    const problem = recipientProblem(recipient.value)
    if (problem) return void $tool.showMessage(problem)
    return [{ item: recipientItem(recipient.value) }]
  }

  async function celebrate(count: number) {
    const left = splitLines(batch.errorText.value).length
    const text = `成功导入${count}条` + (left ? `\n还有${left}条错误地址没有导入` : '')
    if (!(await $tool.showConfirm(text, { title: '', confirm: '查看订单', cancel: '继续导入' }))) return
    await openOrders(1)
  }

  /** Takes saved orders out of what was entered; lines that were set aside or added meanwhile stay. */
  function remove(saved: SentOrder[]) {
    const lines = saved.flatMap(({ line }) => line ?? [])
    if (lines.length) batch.remove(lines)
    else entry.clearRecipient()
  }

  async function finish(saved: SentOrder[], count: number) {
    remove(saved)
    // the stock has changed
    void goods.load()
    await celebrate(count)
  }

  /** The last import got no answer: asks the server what is true. True when the way is free to send again. */
  async function findOut(): Promise<boolean> {
    let saved: SentOrder[]
    try {
      saved = await $tool.loading('正在核对订单', savedOf(unanswered.$state))
    } catch {
      await $tool.showAlert('网络中断，还不知道订单有没有保存。填写的内容都在，网络恢复后请再点“导入”：会先核对，不会重复下单。', { title: '请稍候' })
      return false
    }
    unanswered.$reset()
    if (!saved.length) return $tool.showConfirm('网络中断，刚才的订单没有保存。', { confirm: '重新导入' })
    await finish(saved, saved.length)
    return false
  }

  async function refuse(failure: Failure, sent: SentOrder[]) {
    if (failure.code === 'E003') void goods.load()
    const lines = sent.flatMap(({ line }) => line ?? [])
    if (lines.length) return settleRefusal(batch, lines, failure)

    const better = way.value === 'recognition' ? suggestionOf(failure)?.recommendedAddress : undefined
    // there is only one customer, so its number says nothing
    if (!better) return $tool.showMessage(failure.message.replace(/^第\d*条[,，]?/, ''))
    if (!(await $tool.showConfirm(better, { title: '地址不正确，为您推荐建议地址', confirm: '使用建议地址' }))) return
    await loadRegionTree().catch(() => undefined)
    const { newProvinces, newAddress, allArea } = recognizeAddress(better, regionTree.value)
    Object.assign(recipient.value, { newProvinces, newAddress, allArea })
  }

  async function send(): Promise<void> {
    if (unanswered.sent.length && !(await findOut())) return
    const sent = collect()
    if (!sent) return

    const at = Date.now()
    const goodsId = goods.goodsId.value
    const result = await outcome(() => $tool.loading('', saveOrders({
      orders: sent.map(({ item }) => item),
      goodsId,
      goodsType: goods.record.value?.goodsType,
      type: 1,
      firstSendTime: firstSendTime.value,
      app: way.value === 'recognition' ? 'H5' : 'APP',
    })))
    if (result.is === 'refused') return refuse(result.failure, sent)
    if (result.is === 'unknown') {
      unanswered.$patch({ sent, goodsId, at })
      return send()
    }
    await finish(sent, result.value)
  }

  return once(async () => {
    countImportUse('导入')
    if (goods.query.goodsTypeNew === '1' && !firstSendTime.value) return $tool.showMessage('请选择有效发货日期')
    await send()
  })
}
