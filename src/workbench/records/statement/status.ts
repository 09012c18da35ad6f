import type { Note } from '../api'

const codes: Record<string, string> = { 未退款: '1', 已退款: '2' }

/** A refund status to choose, with its pieces: once one is chosen, only that one counts. */
export const statusChoice = ({ orderStatus, orderStatusName, goodsPieces }: Note['orderStatus'][0], chosen: string) => ({
  value: orderStatus, label: codes[orderStatusName] ? orderStatusName : '',
  ...((!chosen || chosen === codes[orderStatusName]) && codes[orderStatusName] && { count: goodsPieces }),
})
