import { shallowReactive } from 'vue'
import { followChanges } from '@/core/screens/changes'
import { askToSignIn } from '@/core/screens/signingIn'
import { token } from '@/core/servers/session'
import { goodsKey } from '@/core/values/record'
import { applyForLogistics, openGoods, orderInMiniProgram, remind, shareInMiniProgram } from './actions'
import type { GoodsListItem } from './api'
import type { CardAction } from './card'

/**
 * What a screen's goods cards do. `lists` are all that stand on it, for marks that a goods gets; `appSource` tells order
 * import where a goods was found.
 */
export function useCards(lists: () => GoodsListItem[][], appSource?: number) {
  const sharing = shallowReactive({ goods: undefined as GoodsListItem | undefined, way: '' as '' | 'sheet' | 'posters' })

  // whoever has just ordered finds as much left here as on the goods' own page
  followChanges('goods', ({ id, now }) => {
    for (const one of lists().flat()) if (now && goodsKey(one) === id) Object.assign(one, now)
  })

  function share(goods: GoodsListItem, way: 'sheet' | 'posters') {
    // posters lead there by their code
    if (goods.vmInternationalGoodsFlag && way === 'sheet') return shareInMiniProgram(goods)
    Object.assign(sharing, { goods, way })
  }

  function act(action: CardAction, goods: GoodsListItem, shareWay: 'sheet' | 'posters' = 'sheet') {
    if (action === 'open') return openGoods(goods, appSource)
    if (action === 'ownOrder') return orderInMiniProgram(goods)
    // whatever else is done in a member's name
    if (!token.get()) return askToSignIn()
    if (action === 'share') return share(goods, shareWay)
    if (action === 'logistics') return goods.vmInternationalGoodsFlag ? orderInMiniProgram(goods) : applyForLogistics(goods)
    return remind(goods, action, lists())
  }

  return { sharing, act }
}
