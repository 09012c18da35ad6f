import { room } from '.'
import { Refusal } from '../server/answer'
import { hoursAfter, stamp } from './calendar'
import { firstLevels } from './goods'
import { picture } from './pictures'

/** What merchants keep material for; goods name it as theirs. */
export interface SourceGoods {
  id: number
  goodsName: string
  goodsCategoryId: number
  goodsImageUrl: string
  topFlag: 0 | 1
  changed: string
}
/** A web page with photos, designs or papers of one of these. */
export interface SourceLink {
  id: number
  sourceGoodsId: number
  sourceTitle: string
  sourceUrl: string
  tagIds: number[]
  topFlag: 0 | 1
  changed: string
}

/** by label type: photos, designs, papers */
const labelNames = [['果园实拍', '到货开箱', '切面特写'], ['海报', '朋友圈九宫格'], ['农残检测', '产地证书']]

const goodsRows: [name: string, produce: string, category: number][] = [
  ['阳山水蜜桃', '阳山水蜜桃', 1], ['大兴麒麟西瓜', '麒麟西瓜', 3], ['阳光玫瑰葡萄', '阳光玫瑰', 1], ['秭归夏橙产地直发十斤家庭分享装', '橙', 1],
  ['海南贵妃芒', '芒果', 2], ['五常稻花香', '大米', 4], ['散养土鸡蛋', '鸡蛋', 5], ['夏至鲜果礼盒', '礼盒', 6],
  ['美国车厘子', '车厘子', 7], ['舟山带鱼', '带鱼', 8], ['会泽夏草莓', '草莓', 1], ['烟台苹果', '苹果', 1], ['智利绿奇异果', '奇异果', 1],
  ['澳洲蜜柑', '柑橘', 1], ['南非脐橙', '橙', 1], ['夏黑葡萄', '葡萄', 1], ['新疆哈密瓜', '哈密瓜', 3], ['四川翠冠梨', '梨', 1],
  ['徐闻菠萝', '菠萝', 2], ['蓝莓', '蓝莓', 1], ['普罗旺斯番茄', '番茄', 4], ['伦晚脐橙', '橙', 1],
]
const linkRows: [title: string, type: number, label: number, path: string][] = [
  ['凌晨四点的果园：采摘现场二十张', 0, 0, 'orchard'], ['到货开箱，每一箱都拆开看过', 0, 1, 'unboxing'], ['切面与果汁特写', 0, 2, 'close'],
  ['本周海报三张，可直接转发', 1, 0, 'poster'], ['九宫格素材包', 1, 1, 'grid'], ['六月农残检测报告', 2, 0, 'report'], ['地理标志产地证书', 2, 1, 'origin'],
]

/** The merchants' library: goods with links to what shows them, sorted by labels. */
export const sources = room((world) => {
  const categories = firstLevels(world)
  const labels = labelNames.flatMap((names, type) => names.map((label, i) => ({ value: 10 * (type + 1) + i, label, labelType: type + 1 })))
  const ago = (hours: number) => stamp(hoursAfter(world.now(), -hours))

  const goods = new Map<number, SourceGoods>(goodsRows.map(([goodsName, produce, goodsCategoryId], i) =>
    [601 + i, { id: 601 + i, goodsName, goodsCategoryId, goodsImageUrl: picture(`goods/${encodeURIComponent(produce)}-${i}.png`), topFlag: i ? 0 : 1, changed: ago(3 + 7 * i) }]))
  const links = new Map<number, SourceLink>()
  for (const { id } of goods.values())
    for (const [i, [sourceTitle, type, label, path]] of linkRows.entries()) {
      if (id > 603 && i % 3) continue
      const at = 10 * id + i
      links.set(at, { id: at, sourceGoodsId: id, sourceTitle, sourceUrl: `https://album.velmora.example/${path}/${id}`, tagIds: [10 * (type + 1) + label], topFlag: i ? 0 : 1, changed: ago(2 + 30 * i) })
    }

  const store = <T extends { id: number; topFlag: number; changed: string }>(rows: Map<number, T>, missing: string) => ({
    /** the pinned first, then the newest */
    all: () => [...rows.values()].sort((a, b) => b.topFlag - a.topFlag || b.changed.localeCompare(a.changed)),
    get(id: unknown): T {
      const found = rows.get(Number(id))
      if (!found) throw new Refusal('E001', missing)
      return found
    },
    save(id: unknown, fields: Omit<T, 'id' | 'changed'>) {
      const row = { ...fields, id: id ? this.get(id).id : Math.max(...rows.keys()) + 1, changed: stamp(world.now()) } as T
      rows.set(row.id, row)
    },
    remove: (id: number) => void rows.delete(id),
  })
  return { categories, labels, goods: store(goods, '商品不存在'), links: store(links, '素材不存在') }
})
