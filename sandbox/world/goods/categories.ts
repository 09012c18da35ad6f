import { room } from '..'

export interface Category {
  id: number
  name: string
}

interface FirstLevel extends Category {
  tags: Category[]
  subs: Category[]
}

const entries = (firstId: number, names: string): Category[] =>
  names.split(' ').filter(Boolean).map((name, i) => ({ id: firstId + i, name }))
const category = (id: number, name: string, subs = '', tags = ''): FirstLevel =>
  ({ id, name, subs: entries(id * 10 + 1, subs), tags: entries(id * 100 + 1, tags) })

/** First level with what stands below it; `tags` cut across the sub-categories. */
export const categories: FirstLevel[] = [
  category(1, '当季鲜果', '桃李杏 樱桃莓果 葡萄提子 苹果梨 柑橘橙柚', '今早现摘 产地直发'),
  category(2, '热带水果', '芒果 香蕉菠萝'),
  category(3, '瓜类'),
  category(4, '蔬菜', '茄果 根茎 叶菜'),
  category(5, '禽蛋肉类'),
  category(6, '礼盒专区', '', '节日预订 企业团购'),
  category(7, 'Velmo国际'),
  category(8, '水产海鲜'),
]

// a name with a blank in it
categories[1]!.subs.push({ id: 23, name: '椰青 牛油果' })

/** The categories of one world, which the platform's staff may change. */
export const firstLevels = room(() => structuredClone(categories))

export const suppliers = [
  { supplierId: 1, supplierName: '阳山果品合作社' },
  { supplierId: 2, supplierName: '滇果鲜生' },
  { supplierId: 3, supplierName: '胶东果蔬批发' },
  { supplierId: 4, supplierName: '大兴瓜农联合' },
  { supplierId: 5, supplierName: '川渝鲜品仓' },
  { supplierId: 6, supplierName: '江淮农家直供' },
  { supplierId: 7, supplierName: '西北牧场直供' },
  { supplierId: 8, supplierName: 'Velmo自营' },
  { supplierId: 9, supplierName: '江浙水产直供' },
]

/** Which warehouse sends each supplier's goods. */
export const warehouses: Record<number, string> = {
  1: '无锡产地仓', 2: '昆明产地仓', 3: '烟台产地仓', 4: '北京大兴仓', 5: '成都中心仓', 6: '合肥产地仓', 7: '兰州产地仓', 8: '上海中心仓', 9: '宁波冷库',
}
