import { computed, shallowReactive } from 'vue'
import { listen } from '@/core/screens/events'
import { latest, once } from '@/core/servers/requests'
import { $tool } from '@/core/screens/tool'
import type { CouponRecord } from '@/coupons'
import { changePieces, fetchCart, type CouponCartRow } from './api'

/** The cart of a coupon. It lives on the server: every change is sent at once, and what is shown is its answer. */
export function useCart(coupon: () => CouponRecord | undefined) {
  const load = latest(fetchCart)
  const state = shallowReactive({ rows: [] as CouponCartRow[], amount: 0, isKnown: false })
  const ticked = computed(() => state.rows.filter(({ checkFlag }) => checkFlag))
  const piecesOf = (rows: CouponCartRow[]) => rows.reduce((pieces, row) => pieces + row.goodsPieces, 0)

  async function reload() {
    const id = coupon()?.id
    const cart = id && (await load(id).catch((error) => $tool.showFailure(error)))
    if (cart) Object.assign(state, { rows: cart.cartList, amount: cart.amount, isKnown: true })
  }

  listen('connected', () => void (state.isKnown || reload()))

  /** Resolves to true once the change is made and shown. */
  async function change(sent: Promise<unknown>): Promise<boolean> {
    const done = await sent.then(() => true, (error) => $tool.showFailure(error))
    await reload()
    return Boolean(done)
  }

  return {
    state, ticked, reload, change,
    pieces: computed(() => piecesOf(state.rows)),
    tickedPieces: computed(() => piecesOf(ticked.value)),
    /** one after the other, so that no row falls below one piece */
    takeOne: once((row: CouponCartRow) => change(changePieces(row.id, -1))),
    clear: () => Object.assign(state, { rows: [], amount: 0, isKnown: false }),
  }
}

export type Cart = ReturnType<typeof useCart>
