import { sameId } from '@/core/values/record'
import type { RelatedGoods } from '../record'
import type { Choice } from '../form/api'
import { bare } from '@/core/values/text'

/**
 * A row as it stands once it is left: the goods that bears the typed name, or nothing. Copies share their names, so a goods
 * that was picked stays as long as the name is its own. Blanks don't count, as in the suggestions.
 */
export function settled({ toGoodsId, goodsName, ...rest }: RelatedGoods, all: Choice[]): RelatedGoods {
  const same = all.filter(({ label }) => bare(label) === bare(goodsName))
  const found = same.find(({ value }) => sameId(value, toGoodsId)) ?? same.at(-1)
  return { ...rest, toGoodsId: found?.value ?? '', goodsName: found?.label ?? '' }
}

/** Why these can't be recommended with the goods of that name; "" when they can. */
export function relatedProblem(rows: RelatedGoods[], ownName: string, all: Choice[]): string {
  for (const [i, { goodsName }] of rows.entries()) {
    if (!goodsName) return `关联推荐商品${i + 1}不能为空`
    if (goodsName === ownName) return '关联商品不能添加自己，请重新添加'
    if (!all.some(({ label }) => label === goodsName)) return `${goodsName}关联推荐商品不存在`
  }
  const names = rows.map(({ goodsName }) => goodsName).sort()
  const twice = names.find((name, i) => name === names[i - 1])
  return twice ? `${twice}商品重复，请重新添加` : ''
}
