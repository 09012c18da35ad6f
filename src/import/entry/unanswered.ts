import { defineStore } from 'pinia'
import type { CustomerLine, ImportOrderItem } from '../lines/lines'
import { ordersOfTheLast } from './api'

/** An order on its way, and its line in the batch box where it has one. */
export interface SentOrder {
  item: ImportOrderItem
  line?: CustomerLine
}

/** Orders that were sent, but never answered. This outlives the page: nothing more is sent before it is known what became of them. */
export const useUnansweredImport = defineStore('unansweredImport', {
  state: () => ({
    sent: [] as SentOrder[],
    /** when, by the phone's clock */
    at: 0,
  }),
})

const bare = (text: string) => text.replace(/[\s\u202a-\u202f]/g, '')

/** Those of the orders that the server has. */
export async function savedOf(sent: SentOrder[], at: number): Promise<SentOrder[]> {
  const made = await ordersOfTheLast(Date.now() - at)
  return sent.filter(({ item }) =>
    made.some((order) =>
      bare(order.receiverPhone) === bare(item.receiverPhone) &&
      bare(order.receiverName) === bare(item.receiverName) &&
      Number(order.goodsPieces) === Number(item.goodsPieces)))
}
