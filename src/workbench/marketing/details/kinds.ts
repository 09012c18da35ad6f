import type { PeriodPage, SalesSummary } from './api'

/** In what the details of a shopkeeper and those of a customer differ. */
interface Kind {
  searchObject: '1' | '2'
  since: string
  title: string
  /** of all times, in two columns */
  summary: [name: string, field: keyof SalesSummary][]
  /** of the chosen period */
  counters: [field: Exclude<keyof PeriodPage, 'goodsRanking'>, name: string][]
  ranking: string
  pieces: string
  last: string
}

export const kinds: Record<'member' | 'customer', Kind> = {
  member: {
    searchObject: '2', since: '成为掌柜：', title: '掌柜销售数据',
    summary: [['累计服务顾客数：', 'customerNum'], ['销售总件数：', 'goodsPieces'], ['销售总额：', 'sales'], ['最近销售时间：', 'lastOrderTime']],
    counters: [['customerNum', '服务顾客'], ['goodsPieces', '销售件数'], ['sales', '销售额']],
    ranking: '商品销量排行：', pieces: '销售：', last: '最近销售时间：',
  },
  customer: {
    searchObject: '1', since: '首次下单：', title: '顾客下单数据',
    summary: [['下单总件数：', 'goodsPieces'], ['消费总金额：', 'sales'], ['平均客单价：', 'perCustomer'], ['最近下单时间：', 'lastOrderTime']],
    counters: [['goodsPieces', '下单件数'], ['sales', '消费金额'], ['perCustomer', '客单价']],
    ranking: '商品购买排行：', pieces: '购买：', last: '最近下单时间：',
  },
}
