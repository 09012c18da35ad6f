import { tellChange } from '@/core/screens/changes'
import { $plus } from '@/core/phone/services'
import { $tool } from '@/core/screens/tool'
import { goodsKey } from '@/core/values/record'
import { kindOf, openGoods } from '../kinds'
import { sellGoods, showGoods, type ManagedGoods } from './api'

export type GoodsAction = '查看' | '复制' | '隐藏' | '显示' | '编辑' | '下架' | '上架'

interface Place {
  /** the state that the row's list is about; that of the row unless given */
  onSale?: boolean
  /** `goodsType` of the goods whose member the row is */
  within?: 2 | 4
}

/** What can be done with a goods, in the order of the sheet. */
function actionsFor(goods: ManagedGoods, { onSale = goods.saleFlag, within }: Place): GoodsAction[] {
  const canCopy = within || ['standard', 'periodic'].includes(kindOf(goods))
  if (within === 4) return ['查看', '复制', '编辑']
  return ['查看', ...(canCopy ? ['复制' as const] : []), goods.showFlag ? '隐藏' : '显示', '编辑', onSale ? '下架' : '上架']
}

const opens = { 查看: 'view', 复制: 'copy', 编辑: 'edit' } as const

/** Asks what to do with a goods and does it. Whoever shows the goods hears of it. */
export async function manage(goods: ManagedGoods, place: Place = {}): Promise<void> {
  const actions = actionsFor(goods, place)
  const action = actions[await $plus.choose(actions)]
  if (!action) return
  if (action in opens) return void (await openGoods(goods, opens[action as '查看'], place.within))
  if (!(await $tool.showConfirm(`确认要${action}吗？`))) return

  // members are standard goods, whatever they belong to
  const one = place.within ? { ...goods, goodsType: 1 } : goods
  const isSale = action === '上架' || action === '下架'
  try {
    await $tool.loading('请稍候...', isSale ? sellGoods(one, action === '上架') : showGoods(one, action === '显示'))
  } catch (error) {
    // refused or without an answer: what is true now?
    tellChange('goods', goodsKey(one))
    throw error
  }
  $tool.showMessage(`已${action}`)
  if (!isSale) tellChange('goods', goodsKey(one), { showFlag: action === '显示' })
  // its list is about the other state
  else tellChange('goods', goodsKey(one), null)
}
