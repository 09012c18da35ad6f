/** A gauge or a row of the care list; a tap opens the people it counts. */
interface Group {
  /** the server's call that counts them */
  group: string
  /** what the list calls them */
  tableType: number
}
interface Ring extends Group {
  name: string
  hint: string
  color: string
  track: string
}
interface Care extends Group {
  icon: string
  text: string
  hint: string
  button: string
}

/** In what the two halves of the workbench differ. */
export interface Kind {
  searchObject: 1 | 2
  tab: string
  title: string
  total: string
  added: string
  addedTitle: string
  rings: Ring[]
  trend: string
  trendTitle: string
  careTitle: string
  care: Care[]
}

const customers: Kind = {
  searchObject: 1, tab: '我的顾客', title: '累计已服务顾客', total: 'myCustomers', added: 'nearlyThirtyDaysConsumer', addedTitle: '近30天新增顾客：',
  rings: [
    { group: 'weekActiveConsumer', tableType: 3, name: '本周活跃顾客', hint: '(7天内有下单)', color: '#00b12b', track: '#e6eee1' },
    { group: 'potentialConsumer', tableType: 5, name: '潜在顾客', hint: '(30天-180天未下单)', color: '#e62129', track: '#ffe0e1' },
  ],
  trend: 'consumerConsumptionTrend', trendTitle: '顾客消费趋势', careTitle: '每日顾客维护',
  care: [
    { group: 'newlyConsumer', tableType: 1, icon: 'yxLogo1', text: '个最近加入的新顾客', hint: '维护好新顾客是基本功', button: '去回访' },
    { group: 'newlySignConsumer', tableType: 2, icon: 'yxLogo2', text: '个最近3天收货的顾客', hint: '售后回访能够提高信任度噢', button: '去回访' },
    { group: 'lowActiveConsumer', tableType: 4, icon: 'yxLogo3', text: '个低活跃的顾客', hint: '近7-30天没有下单的顾客', button: '去联系' },
    { group: 'potentialConsumer', tableType: 5, icon: 'yxLogo4', text: '个沉睡的顾客', hint: '近30天-180天没有下单的顾客', button: '去激活' },
  ],
}
const members: Kind = {
  searchObject: 2, tab: '下属掌柜', title: '累计已服务会员', total: 'myTeam', added: 'nearlyThirtyDaysMember', addedTitle: '近30天新增会员：',
  rings: [
    { group: 'weekActiveMember', tableType: 7, name: '本周活跃会员', hint: '(7天内有销售订单)', color: '#5b90ff', track: '#dfe1f3' },
    { group: 'potentialMember', tableType: 9, name: '潜在会员', hint: '(30天及以上未销售)', color: '#f5540a', track: '#ffeee1' },
  ],
  trend: 'teamConsumptionTrend', trendTitle: '会员销售趋势', careTitle: '业绩提升推荐',
  care: [
    { group: 'newlyMember', tableType: 6, icon: 'yxLogo1', text: '个最近加入的会员', hint: '会员新手期最能出单噢', button: '去扶持' },
    { group: 'lowActiveMember', tableType: 8, icon: 'yxLogo3', text: '个低活跃的会员', hint: '近7-30天没有销售的会员', button: '去查看' },
    { group: 'potentialMember', tableType: 9, icon: 'yxLogo4', text: '个沉睡的会员', hint: '30天及以上没有销售的会员', button: '去激活' },
  ],
}
export const kinds = [customers, members] as const
