import { launchMiniProgram } from '@/core/phone/links'
import { choose } from '@/core/screens/choose'
import { goodsKey } from '@/core/values/record'
import { router } from '@/core/screens/router'
import { $tool } from '@/core/screens/tool'
import { sharedGoodsId } from '@/ui/share/goods'
import { noticeAgent, type GoodsListItem, type Notice } from './api'

const launch = (goods: GoodsListItem, more = '') =>
  launchMiniProgram(`/pages/goodsInfo/goodsInfo?id=${sharedGoodsId(goods)}${more}`)

/** Opens order import for a goods, a cross-border goods in the mini program. */
export async function openGoods(goods: GoodsListItem, appSource?: number) {
  if (goods.vmInternationalGoodsFlag) return launch(goods)
  const { id, goodsType, goodsTypeNew } = goods
  await router.push({ name: 'import', query: { id, goodsType, goodsTypeNew: goodsTypeNew ?? undefined, appSource } })
}

export const orderInMiniProgram = (goods: GoodsListItem) => launch(goods, '&showCart=1')
export const shareInMiniProgram = (goods: GoodsListItem) => launch(goods, '&showShare=1')

/** The sheet that leads to an application for delivery by the pallet. */
export async function applyForLogistics({ id, goodsType, stock }: GoodsListItem) {
  if ((await choose([{ name: '物流申请', color: 'var(--red)' }])) < 0) return
  if (stock !== null && stock <= 0) return $tool.showMessage('该商品库存不足！')
  await router.push({ name: 'logisticsApply', query: { id, goodsType } })
}

const asking = new Set<string>()

/** Asks to be told about a goods; it is then marked wherever it stands in the lists. */
export async function remind(goods: GoodsListItem, notice: Notice, lists: GoodsListItem[][]) {
  const key = notice + goodsKey(goods)
  if (asking.has(key)) return
  asking.add(key)
  try {
    await noticeAgent(goods, notice)
    for (const row of lists.flat()) if (goodsKey(row) === goodsKey(goods)) row[notice] = 1
  } catch (error) {
    $tool.showFailure(error)
  } finally {
    asking.delete(key)
  }
}
