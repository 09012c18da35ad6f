// The platform numbers groups of goods by themselves: outside the world, the midsummer box bears the number of the peach beside
// it, and only their types tell them apart.
const [inside, outside] = [4001, 1001]

type Fields = Record<string, unknown>
const isGroup = ({ goodsType }: Fields) => Number(goodsType) === 4
const renamed = (value: unknown, from: number, to: number) => (Number(value) !== from ? value : typeof value === 'string' ? String(to) : to)

/** A query or body as the world reads it. */
export function fromOutside<T>(asked: T): T {
  if (!asked || typeof asked !== 'object' || !isGroup(asked as Fields)) return asked
  return Object.fromEntries(Object.entries(asked).map(([key, value]) => [key, ['id', 'goodsId'].includes(key) ? renamed(value, outside, inside) : value])) as T
}

function written(value: unknown): unknown {
  if (typeof value === 'string') return value.replace(`id=${inside}&goodsType=4`, `id=${outside}&goodsType=4`)
  if (Array.isArray(value)) return value.map(written)
  if (!value || typeof value !== 'object') return value
  const own = ['combinationId', ...(isGroup(value as Fields) ? ['id', 'goodsId', 'mainGoodsId', 'standardGoodsId'] : [])]
  return Object.fromEntries(Object.entries(value).map(([key, one]) => [key, own.includes(key) ? renamed(one, inside, outside) : written(one)]))
}
/** A reply as it leaves the world. */
export const toOutside = (reply: string) => (reply.includes(String(inside)) ? JSON.stringify(written(JSON.parse(reply))) : reply)
