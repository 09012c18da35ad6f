interface Kind {
  title: string
  /** what the search looks through */
  prompt: string
  /** stands under the name "最后下单日期" or so, over the list and in its rows */
  lastName: string
  /** how they are called when marked */
  noun: string
  groups: { value: string; label: string }[]
}
const groups = (all: Record<string, string>) => Object.entries(all).map(([label, value]) => ({ value, label }))

const customers: Kind = {
  title: '顾客列表', prompt: '搜索收件人、收件人手机、备注', lastName: '最后下单日期', noun: '顾客',
  groups: groups({ 全部: '0', 新顾客: '1', 本周活跃顾客: '3', 低活跃顾客: '4', 沉睡顾客: '5', 流失顾客: '11', 重点关注: '10' }),
}
const shopkeepers: Kind = {
  title: '掌柜列表', prompt: '搜索收件人、收件人手机、微信号、备注', lastName: '最近销售日期', noun: '掌柜',
  groups: groups({ 全部: '0', 新掌柜: '6', 本周活跃掌柜: '7', 低活跃掌柜: '8', 沉睡掌柜: '9', 重点关注: '10' }),
}
export const kindOf = (searchObject?: string) => (searchObject === '1' ? customers : shopkeepers)
