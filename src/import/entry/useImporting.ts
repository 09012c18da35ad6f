import { watch, type Ref } from 'vue'
import { loadRegionTree, regionTree } from '@/address'
import { tellChange } from '@/core/screens/changes'
import { Failure } from '@/core/servers/http'
import { goodsKey } from '@/core/values/record'
import { once } from '@/core/servers/requests'
import { useSettling } from '@/core/servers/settling'
import { $tool } from '@/core/screens/tool'
import { openOrders } from '@/orders'
import type { ImportGoods } from '../goods/useGoods'
import { splitLines, type CustomerLine, type ImportOrderItem } from '../lines/lines'
import { mostPieces, ordersOf, settleRefusal, suggestionOf } from '../lines/useChecks'
import { countImportUse } from '../usage'
import { saveOrders } from './api'
import { recipientItem, recipientProblem } from './recipient'
import { customerOf, madeSince, type SentOrders } from './saved'
import type { Entry } from './useEntry'
import { useWaiting } from './useWaiting'

/** "导入": what was entered becomes orders, each of them exactly once. */
export function useImporting(goods: ImportGoods, entry: Entry, firstSendTime: Ref<string>) {
  const { way, batch, recipient } = entry

  /** a group of goods may have the number of a goods, or of one spec */
  const isGroup = () => Number(goods.record.value?.goodsType ?? goods.query.goodsType) === 4
  const settle = useSettling(() => `import ${isGroup() ? 'group ' : ''}${goods.goodsId.value}`, {
    word: '导入',
    keeps: ({ goodsId, orders }: Pick<SentOrders, 'goodsId' | 'orders'>): SentOrders =>
      ({ goodsId, group: isGroup() ? goods.record.value?.goodsName : undefined, orders }),
    names: ({ orders }) => orders.map(customerOf),
    find: madeSince,
  })
  const waiting = useWaiting(goods, entry, settle)
  /** Many import all day: what stands there already is read while they enter their customers. */
  const lookAhead = () => entry.isUntouched() || settle.lookAhead({ goodsId: goods.goodsId.value, orders: [] })
  watch(entry.isUntouched, lookAhead, { immediate: true })

  /** The orders to be sent, and their lines where they have some; nothing where something is missing or wrong. */
  function collect(): { orders: ImportOrderItem[]; lines: CustomerLine[] } | undefined {
    if (way.value === 'batch') {
      const lines = splitLines(batch.text.value)
      const orders = ordersOf(batch, lines, { spaces: 'all', most: mostPieces })
      return orders && { orders, lines }
    }
    const problem = recipientProblem(recipient.value)
    if (problem) return void $tool.showMessage(problem)
    return { orders: [recipientItem(recipient.value)], lines: [] }
  }

  /** Takes saved orders out of what was entered, and says so. */
  async function finish(saved: ImportOrderItem[], count = saved.length) {
    entry.remove(saved)
    lookAhead()
    tellChange('order')
    void goods.load().then(() => {
      // whoever goes back finds as much left there as here
      const { stock } = goods.record.value ?? {}
      if (typeof stock === 'number') tellChange('goods', goodsKey({ id: goods.goodsId.value, goodsType: isGroup() ? 4 : 1 }), { stock })
    })
    const text = `成功导入${count}条` + batch.faultyLeft('导入')
    if (await $tool.showConfirm(text, { title: '', confirm: '查看订单', cancel: '继续导入', isReport: true })) await openOrders(1)
  }

  async function refuse(failure: Failure, lines: CustomerLine[]) {
    if (failure.code === 'E003') void goods.load()
    if (lines.length) return settleRefusal(batch, lines, failure)

    const better = way.value === 'recognition' ? suggestionOf(failure)?.recommendedAddress : undefined
    // there is only one customer, so its number says nothing
    if (!better) return $tool.showMessage(failure.message.replace(/^第\d*条[,，]?/, ''))
    if (!(await $tool.showConfirm(better, { title: '地址不正确，为您推荐建议地址', confirm: '使用建议地址' }))) return
    const [{ partAddress }] = await Promise.all([import('../recognition/recognizeAddress'), loadRegionTree().catch(() => undefined)])
    Object.assign(recipient.value, partAddress(better, regionTree.value))
  }

  async function send() {
    const { orders, lines = [] } = collect() ?? {}
    if (!orders) return

    const goodsId = goods.goodsId.value
    const request = {
      orders,
      goodsId,
      goodsType: goods.record.value?.goodsType,
      type: 1,
      firstSendTime: firstSendTime.value,
      app: way.value === 'recognition' ? 'H5' : 'APP',
    } as const
    try {
      const count = await settle(request, (sent) => $tool.loading('', saveOrders(sent)))
      await finish(orders, count)
      waiting.keep()
    } catch (error) {
      if (!(error instanceof Failure)) throw error
      if (error.code) await refuse(error, lines)
      else {
        // an earlier import has saved them, and nobody wants them again
        if (error.data) entry.remove((error.data as SentOrders).orders)
        $tool.showFailure(error)
      }
      waiting.keep(error)
    }
  }

  return once(async () => {
    countImportUse('导入')
    if (goods.query.goodsTypeNew === '1' && !firstSendTime.value) return $tool.showMessage('请选择有效发货日期')
    await send().catch((error) => $tool.showFailure(error))
  })
}
