import type { GoodsRecord } from '../record'

type Stock = Pick<GoodsRecord, 'stock' | 'recoverStock'>

export function recoveredProblem({ recoverStock }: Stock, pieces: string): string {
  if (!/^\+?[1-9]\d*$/.test(pieces)) return '释放件数必须为大于0的正整数'
  return Number(pieces) > recoverStock ? '释放件数不能大于回收件数' : ''
}

/** The pieces are no longer kept back; those for sale again add to a stock that is limited. */
export const releaseRecovered = ({ stock, recoverStock }: Stock, pieces: string, toStock: boolean) => ({
  isRecover: toStock ? '1' : '0',
  recoverNum: pieces,
  recoverStock: recoverStock - Number(pieces),
  stock: toStock && stock !== '' ? String(Number(stock) + Number(pieces)) : stock,
})
