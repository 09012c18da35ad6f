/** What each figure counts: its name and a sentence. */
export type Explanation = readonly (readonly [name: string, meaning: string])[]

const aboutShopkeepers: Explanation = [
  ['掌柜人数：', '当前服务的掌柜人数（不包含解除关系/已经晋升的掌柜）'],
  ['今日出单：', '所有掌柜中今日出单的人数（售前退款不计入下单）'],
  ['近30日新增：', '近30日新增的掌柜人数（不包括解除关系/已经晋升的掌柜）'],
  ['超30日未出单：', '近30日未出单的掌柜人数'],
  ['即将升级：', '掌柜自己及其帮助对象近45日的已发货订单金额达到升级门槛80%的人数'],
]
const aboutCustomers: Explanation = [
  ['顾客人数：', '历史下过单的顾客人数（售前退款不计入下单）'],
  ['今日下单：', '今日下过单的顾客人数'],
  ['近30日下单：', '近30日下单的顾客人数'],
  ['近30日未下单：', '近30日未下单的顾客人数'],
  ['近30日新增：', '近30日下单的新顾客人数'],
]
export const explainUsers = (level?: number | null): Explanation => [...(level === 2 ? aboutShopkeepers : []), ...aboutCustomers]

export function explainSales(level?: number | null): Explanation {
  if (level !== 2 && level !== 3) return []
  return [
    ['订单件数：', '所选日期内的订单件数（不包括售前退款的订单）'],
    ['销售额：', '所选日期内的销售额，按零售价计算（不包括售前退款的订单）'],
    ...(level === 2 ? [['个人/团队：', '团队数据包含个人数据'] as const] : []),
    ['商品销量排行：', `所选日期内销售件数的商品排行${level === 2 ? '，支持切换团队/个人' : ''}`],
    ['平台同期排行：', '所选日期内平台商品的销售件数排行'],
  ]
}
