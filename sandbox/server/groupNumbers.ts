// The platform numbers groups of goods by themselves: outside the world, the midsummer box bears the number of the peach beside
// it, and only their types tell them apart.
const outside = new Map([[4001, 1001], [4002, 1008]])
const inside = new Map([...outside].map(([own, shown]) => [shown, own]))

type Fields = Record<string, unknown>
const isGroup = ({ goodsType }: Fields) => Number(goodsType) === 4
const renamed = (value: unknown, names: Map<number, number>) => {
  const name = names.get(Number(value))
  return name === undefined ? value : typeof value === 'string' ? String(name) : name
}

/** A query or body as the world reads it. */
export function fromOutside<T>(asked: T): T {
  if (!asked || typeof asked !== 'object' || !isGroup(asked as Fields)) return asked
  return Object.fromEntries(Object.entries(asked).map(([key, value]) => [key, ['id', 'goodsId'].includes(key) ? renamed(value, inside) : value])) as T
}

function written(value: unknown): unknown {
  if (typeof value === 'string') return value.replace(/\bid=(400\d)(?=&goodsType=4)/, (_, id) => `id=${String(renamed(id, outside))}`)
  if (Array.isArray(value)) return value.map(written)
  if (!value || typeof value !== 'object') return value
  const own = ['combinationId', ...(isGroup(value as Fields) ? ['id', 'goodsId', 'mainGoodsId', 'standardGoodsId'] : [])]
  return Object.fromEntries(Object.entries(value).map(([key, one]) => [key, own.includes(key) ? renamed(one, outside) : written(one)]))
}
/** A reply as it leaves the world. */
export const toOutside = (reply: string) => (/400[12]/.test(reply) ? JSON.stringify(written(JSON.parse(reply))) : reply)
