import { shallowRef } from 'vue'
import { Failure } from '@/core/servers/http'
import { listen } from '@/core/screens/events'
import { latest } from '@/core/servers/requests'
import { useLater } from '@/core/screens/screen'
import { $tool } from '@/core/screens/tool'
import { priceOrder, type ShopOrder, type Totals } from './api'
import { withinLimits, type Basket } from './basket'

/** What the goods of a basket cost, sent to where they go. Only the newest answer counts. */
export function usePricing(basket: Basket, order: () => Pick<ShopOrder, 'receivingInfo' | 'peopleIdEncryption'>) {
  const totals = shallowRef<Totals>()
  /** the totals are those of the basket as it is */
  const isCurrent = shallowRef(false)
  const isWaiting = shallowRef(false)
  const ask = latest(priceOrder)
  const later = useLater()
  let cancel = () => {}

  const request = (): ShopOrder => ({ goodsList: basket.goods, ...order(), ...totals.value })

  function outdate() {
    cancel()
    ask.drop()
    isCurrent.value = false
    isWaiting.value = true
  }

  /** Resolves to whether the totals are right now; why not has been said. */
  async function price(corrected = false): Promise<boolean> {
    outdate()
    isWaiting.value = basket.goods.length > 0
    if (!isWaiting.value) return false
    try {
      const priced = await ask(request())
      // what was on its way from an earlier visit may have been ordered meanwhile
      if (!priced || basket.isOrdered) return false
      const { totalPrice, totalFreight, totalPieces } = priced
      $tool.showMessage(priced.errorMsg)
      totals.value = { totalPrice, totalFreight, totalPieces }
      basket.goods = withinLimits(priced.goodsList)
      if (!corrected && basket.goods.some(({ pieces }, i) => pieces !== priced.goodsList[i]!.pieces)) return price(true)
      isCurrent.value = true
    } catch (error) {
      // the sums of other pieces are none of these
      totals.value = error instanceof Failure && error.code === 'E001' ? { totalPrice: 0, totalFreight: 0, totalPieces: 0 } : undefined
      $tool.showFailure(error)
    }
    isWaiting.value = false
    return isCurrent.value
  }

  listen('connected', () => void (isCurrent.value || isWaiting.value || price()))

  return {
    totals,
    isCurrent,
    isWaiting,
    request,
    price,
    /** another number of pieces: asks once the shopper has stopped tapping */
    priceSoon() {
      outdate()
      cancel = later(500, () => void price())
    },
  }
}
