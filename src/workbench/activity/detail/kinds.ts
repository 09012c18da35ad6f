/** In what the details of a customer and those of a shopkeeper differ. */
interface Kind {
  title: string
  preferences: string
  preferencesTitle: string
  figures: string
  figuresTitle: string
  /** the name, the field, and what stands before and after its value */
  rows: [name: string, field: string, sign?: string, unit?: string][]
  trend: string
  trendTitle: string
  monthly: string
  monthlyTitle: string
  call: string
}
const customer: Kind = {
  title: '顾客详情', preferences: 'consumerConsumptionPreferences', preferencesTitle: '顾客消费喜好',
  figures: 'consumerConsumptionData', figuresTitle: '顾客消费数据',
  rows: [['累计消费金额', 'amount', '￥'], ['平均客单价', 'unitPrice', '￥'], ['首次下单', 'firstOrderTime'], ['最近一次下单', 'lastOrderTime']],
  trend: 'consumerConsumptionTrend', trendTitle: '顾客消费趋势',
  monthly: 'consumerMonthlySales', monthlyTitle: '顾客月度消费频率', call: '去提升复购',
}
const shopkeeper: Kind = {
  title: '掌柜详情', preferences: 'memberConsumptionPreferences', preferencesTitle: '掌柜销售偏向',
  figures: 'memberConsumptionData', figuresTitle: '掌柜销售数据',
  rows: [['昨日销售', 'yesterdaySales', '', '件'], ['今日销售', 'salesToday', '', '件'], ['历史单日最高销售', 'dayMaxSales', '', '件'], ['首次销售', 'firstOrderTime']],
  trend: 'memberConsumptionTrend', trendTitle: '掌柜销售趋势',
  monthly: 'memberMonthlySales', monthlyTitle: '掌柜月度销售频率', call: '去提升销量',
}
export const kindOf = (searchObject?: string) => (searchObject === '1' ? customer : shopkeeper)
