import type { RouteLocationRaw } from 'vue-router'
import { launchMiniProgram } from '@/core/phone/links'
import { router } from '@/core/screens/router'
import type { MaterialGoods } from '../api'

/** Order import for a goods: a group of goods and a goods with several specs are opened as a whole. */
function importOf({ goodsId, combinationId, goodsCategorySpecId }: MaterialGoods): RouteLocationRaw {
  const [id, goodsType] = combinationId ? [combinationId, 4] : goodsCategorySpecId ? [goodsCategorySpecId, 2] : [goodsId, 1]
  return { name: 'import', query: { id, goodsId, goodsType, isMeter: 'true' } }
}

export const orderGoods = async (goods: MaterialGoods) =>
  void (goods.vmInternationalGoodsFlag
    ? await launchMiniProgram(`/pages/goodsInfo/goodsInfo?id=${goods.goodsId}&showCart=1`)
    : await router.push(importOf(goods)))
