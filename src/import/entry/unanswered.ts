import { defineStore } from 'pinia'
import { sameId, type Id } from '@/core/record'
import type { CustomerLine, ImportOrderItem } from '../lines/lines'
import { ordersSince } from './api'

/** An order on its way, and its line in the batch box where it has one. */
export interface SentOrder {
  item: ImportOrderItem
  line?: CustomerLine
}

/** Orders that were sent, but never answered. This outlives the page: nothing more is sent before it is known what became of them. */
export const useUnansweredImport = defineStore('unansweredImport', {
  state: () => ({
    sent: [] as SentOrder[],
    goodsId: '' as Id,
    /** when, by the phone's clock */
    at: 0,
  }),
})

type Unanswered = ReturnType<typeof useUnansweredImport>['$state']

const bare = (text: string) => text.replace(/[\s\u202a-\u202f]/g, '')

/** Those of the orders that the server has. The same customers may have got other goods a moment ago. */
async function savedNow({ sent, goodsId, at }: Unanswered): Promise<SentOrder[]> {
  const made = (await ordersSince(at)).filter((order) => order.combinationName || sameId(order.goodsId, goodsId))
  return sent.filter(({ item }) =>
    made.some((order) =>
      bare(order.receiverPhone) === bare(item.receiverPhone) &&
      bare(order.receiverName) === bare(item.receiverName) &&
      Number(order.goodsPieces) === Number(item.goodsPieces)))
}

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

/** The same, once it is certain: a busy server may still be at it. */
export async function savedOf(unanswered: Unanswered): Promise<SentOrder[]> {
  let saved = await savedNow(unanswered)
  for (let before = -1; saved.length < unanswered.sent.length && saved.length !== before;) {
    before = saved.length
    await pause(2000)
    saved = await savedNow(unanswered)
  }
  return saved
}
