import type { User } from '@/core/servers/session'
import type { Id } from '@/core/values/record'
import { formatDate, monthsBefore } from '@/core/values/time'

export type Level = User['level']
export type Tab = 'all' | 'pending' | 'submitted' | 'exported' | 'shipped'

/** The list's filters as the server gets them; "" is none. */
export interface OrderFilter {
  keyword: string
  /** codes joined by ",": 1 not reconciled, 2 reconciled; 3 and 4 the same by whoever is above; 5 exported, 6 shipped */
  orderStatus: string
  dateFrom: string
  dateTo: string
  commitFromPeopleId: Id
  commitToPeopleId: Id
  goodsId: Id
  goodsName: string
  /** "0" valid, "1" lapsed */
  invalidStatus: '' | '0' | '1'
  /** "1" ordered ahead, "2" not */
  orderType: '' | '1' | '2'
  /** "0" the customer hasn't been asked yet, "1" has */
  visitStatus: '' | '0' | '1'
  allTab?: true
}

/** Staff have nobody above to submit to. */
export const tabsFor = (level: Level): Tab[] =>
  level === 1 ? ['all', 'pending', 'exported', 'shipped'] : ['all', 'pending', 'submitted', 'exported', 'shipped']

/** What a tab lists before anything is chosen. Members come to 待处理 to pay: there they see what is ready for it. */
function statusOf(tab: Tab, level: Level) {
  if (tab === 'pending') return level === 1 ? '1,2' : '2'
  return { all: '', submitted: '3,4', exported: '5', shipped: '6' }[tab]
}

/** When the filters begin: as the list opens, or later, with another tab and "重置". Returning keeps them. */
export type Occasion = 'opened' | 'later'

export function plainFilter(when: Occasion, tab: Tab, level: Level, today: Date): OrderFilter {
  const many = tab === 'all' || tab === 'shipped'
  const months = !many ? 3 : when === 'opened' && level === 1 ? 0 : 1
  const day = (date: Date) => formatDate(date, 'yyyy-MM-dd')
  return {
    keyword: '',
    orderStatus: statusOf(tab, level),
    dateFrom: day(monthsBefore(today, months)),
    dateTo: day(today),
    commitFromPeopleId: '',
    commitToPeopleId: '',
    goodsId: '',
    goodsName: '',
    invalidStatus: level !== 1 && tab === 'pending' ? '0' : '',
    orderType: '',
    visitStatus: '',
    allTab: tab === 'all' || undefined,
  }
}

/** On the tabs that go back furthest, the dates span at most so many days. */
export const mostDays = (tab: Tab) => (tab === 'all' || tab === 'shipped' ? 180 : undefined)

/** The two statuses that can be told apart on a tab, the unreconciled one first. */
export function reconcilePair(tab: Tab, level: Level): { code: string; name: string }[] {
  if (tab === 'pending' && (level === 1 || level === 2)) return [{ code: '1', name: '未对账' }, { code: '2', name: '已对账' }]
  if (tab === 'submitted') return [{ code: '3', name: '上家未对账' }, { code: '4', name: '上家已对账' }]
  return []
}

/** What the server calls the reconciled state that is listed; both read as the second. */
export const reconciledName = ({ orderStatus }: Pick<OrderFilter, 'orderStatus'>) =>
  ({ 1: '未对账', 3: '上家未对账', 4: '上家已对账' } as Partial<Record<string, string>>)[orderStatus] ?? '已对账'

/** Words of a tab, and which filters it has. */
export function tabView(tab: Tab, level: Level) {
  const member = level !== 1
  return {
    name: { all: '全部', pending: '待处理', submitted: '已提交', exported: '已导出', shipped: '已发货' }[tab],
    dates: tab === 'exported' ? '导出时间' : tab === 'shipped' ? '发货时间' : '提交时间',
    prompt: !member && tab === 'exported' ? '请输入手机号' : `请输入手机号/提交人/收货人${tab === 'all' || tab === 'shipped' ? '/商品' : ''}`,
    validity: member && tab === 'pending',
    visits: member && tab === 'shipped',
    targets: member && tab !== 'all',
    statuses: tab === 'all',
  }
}

/** Whether an order that was just changed still belongs into the list. */
export const fits = (filter: OrderFilter, order: { orderStatus: string; visitStatus: string }) =>
  !(filter.orderStatus === '1' && order.orderStatus === '已对账') && !(filter.visitStatus === '0' && order.visitStatus === '已回访')
