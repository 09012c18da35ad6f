/** It was filed, and nothing has come of it yet. */
export const isWaiting = (billStatus: number) => [1, 2, 6].includes(billStatus)

/** Void, or refused: its orders can be invoiced again. */
export const isOver = (billStatus: number) => [5, 8].includes(billStatus)

/** How an application stands, in a word and its colour; nothing for a state that nobody knows. */
export function invoiceStatus(billStatus: number): { text: string; look: 'wait' | 'dim' | 'bad' } | undefined {
  if (isWaiting(billStatus)) return { text: '待开票', look: 'wait' }
  if (billStatus === 3) return { text: '已开票', look: 'bad' }
  if ([4, 7].includes(billStatus)) return { text: '待作废', look: 'wait' }
  if (billStatus === 5) return { text: '已作废', look: 'dim' }
  if (billStatus === 8) return { text: '已驳回', look: 'bad' }
  return undefined
}
