import { handover } from '@/core/screens/handover'
import { goodsKey, type Id } from '@/core/values/record'
import type { Recipient } from './entry/recipient'
import type { ImportQuery } from './goods/specs'

/** What was entered for a goods and isn't imported: its screen was left before the answer came. */
export interface WaitingEntry {
  way: 'batch' | 'recognition' | 'form'
  text: string
  errorText: string
  pasted: string
  others: string
  recipient: Recipient
  /** the goods, or the spec, that it was for */
  goodsId: Id
  /** why it is still here, or "" */
  reason: string
}

/** The goods that an import was opened for, in any of its specs. */
export const goodsOf = ({ mainGoodsId, id, goodsType }: ImportQuery) => goodsKey(mainGoodsId ? { id: mainGoodsId, goodsType: 2 } : { id, goodsType })

/** What other screens hand to order import and to deliveries by the pallet; whoever takes it empties it. */
export const useImportHandover = handover(() => ({
  /** id of the chosen spec; "" for none */
  selectGuige: '' as string | number,
  /** by the goods whose import shows it again */
  waiting: {} as Partial<Record<string, WaitingEntry>>,
}))
