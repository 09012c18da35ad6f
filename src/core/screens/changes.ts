import { getCurrentScope, onScopeDispose } from 'vue'
import type { Id } from '../values/record'

/** Kinds of records that lists and screens follow; whoever needs another one adds it. */
export type Kind =
  | 'order' | 'customerOrder' | 'afterSale' | 'refund' | 'pickup' | 'coupon' | 'address' | 'import'
  | 'goods' | 'category' | 'shippingTemplate' | 'logisticsTemplate' | 'sourceGoods' | 'sourceLink'
  | 'bankCard' | 'wallet' | 'earning' | 'debt' | 'stars'
  | 'member' | 'subAccount' | 'application' | 'palletApplication' | 'exit' | 'person' | 'customerRecord'
  | 'material' | 'course' | 'comment' | 'activity' | 'prize' | 'task' | 'ledger'
  | 'invoice' | 'qualification' | 'announcement' | 'notice' | 'feedback' | 'agreement'

/** Something on the servers is no longer as it was. */
export interface Change {
  kind: Kind
  /** which one; unless given, any of them may have changed, or a new one has come */
  id?: Id
  /** its fields as they are now, where they are known; null: it is gone */
  now?: object | null
}

const followers = new Map<Kind, Set<(change: Change) => void>>()

/**
 * Whoever changes something tells it, once the server has agreed; lists and records that show it follow by themselves, also
 * behind the screen in front: `useList(load, { of: 'goods' })`, `useRecord(load, { of: 'goods', id })`.
 *   tellChange('goods')                       a new one: lists load again when they are next seen
 *   tellChange('goods', id)                   its row is read again, where it stands
 *   tellChange('goods', id, { shelf: true })  and needn't be read where this is all
 *   tellChange('goods', id, null)             it has been deleted
 * Rows are found by what their list calls them; a goods is named by its type, too: `goodsKey`.
 */
export function tellChange(kind: Kind, id?: Id, now?: object | null) {
  for (const follow of [...(followers.get(kind) ?? [])]) follow({ kind, id, now })
}

/** Hears of changes until the calling screen ends. */
export function followChanges(kinds: Kind | Kind[] | undefined, follow: (change: Change) => void) {
  for (const kind of [kinds ?? []].flat()) {
    const all = followers.get(kind) ?? new Set()
    followers.set(kind, all.add(follow))
    if (getCurrentScope()) onScopeDispose(() => void all.delete(follow))
  }
}
