import { useSettling } from '@/core/servers/settling'
import { findGoods, readGoods, saveGoods } from '../api'
import type { Id } from '@/core/values/record'
import type { GoodsRecord } from '../record'
import { useSavingNew } from '@/core/servers/savingNew'

export type Sent = Pick<GoodsRecord, 'id' | 'goodsName'> & Partial<Pick<GoodsRecord, 'recoverNum' | 'recoverStock'>> & { goodsType?: Id }

/** Saves a goods so that a lost answer makes no second one, and sets no pieces free twice. Other changes may be sent again. */
export function useSaving() {
  const saveNew = useSavingNew('goods', ({ goodsName }: Sent) => goodsName, findGoods)
  const release = useSettling('recovered pieces', {
    word: '保存',
    keeps: ({ id, recoverStock: left }: Sent) => ({ id, left }),
    isDone: async ({ id, left }) => (await readGoods(id)).recoverStock === left,
  })
  async function save(goods: Sent, stored?: boolean): Promise<string> {
    if (!goods.id) return saveNew(goods, saveGoods)
    if (!goods.recoverNum) return saveGoods(goods, stored)
    return await release(goods, (sent) => saveGoods(sent, stored)) ?? '保存成功'
  }
  return Object.assign(save, { lookAhead: (goods: Sent) => goods.id || saveNew.lookAhead(goods) })
}
