import { readUser } from '@/core/servers/session'
import { shortName } from '@/core/values/text'
import type { Page } from '@/ui/list/list'
import * as api from './api'
import type { Choice, Note, Query, Source } from './api'
import { incomeCard, refundCard, rewardCard, tradeCard, type Card } from './cards'

/** Choices in the drawer. */
export interface Group {
  title: string
  /** of the query */
  field: string
  from: { [K in keyof Note]: Note[K] extends Choice[] ? K : never }[keyof Note]
  label: (name: string) => string
  /** one a row, for names that stand whole */
  wide?: boolean
}

/** What the lists of single records differ in. */
export interface Kind {
  list: (page: Page<unknown>, query: Query) => Promise<Card[]>
  sumUp: (query: Query) => Promise<Note>
  /** the query for a day; its fields are sent in this order */
  begin: (day: string) => Query
  prompt: string
  /** what the dates are about; without it they can't be changed */
  dates?: string
  groups: Group[]
  /** lines of the summary; sums stand in braces */
  sums: () => string[]
  emptyText: string
  emptyImage?: string
  closesOnReset?: true
  /** the drawer's main button */
  button?: 'success'
}

const shown = <T>({ list, sumUp }: Source<T>, toCard: (row: T) => Card): Pick<Kind, 'list' | 'sumUp'> => ({
  list: async (page, query) => (await list(page, query)).map(toCard),
  sumUp,
})

const people = (title: string): Group => ({ title, field: 'paidPeopleId', from: 'peopleInfoList', label: shortName })
const goods: Group = { title: '商品', field: 'goodsId', from: 'goodsInfoList', label: (name) => name }
const longGoods: Group = { ...goods, label: (name) => ([...name].length > 17 ? `${[...name].slice(0, 16).join('')}...` : name), wide: true }
const refundTypes: Group = { title: '退款类型', field: 'refundType', from: 'refundTypeInfoList', label: shortName }

const found = '{totalCount}笔, {goodsPieces}件, 营收{totalRevenue}元'
const profits = '利润{profits}元'
const gained = '收入{receivable}元'
const gainedBy = `支付人数{peopleCount}, ${gained}`
const otherImage = 'newIcon/noOrder.png'

const incomes = {
  begin: (day: string): Query => ({ keyword: '', timeFrom: day, timeTo: day, paidPeopleId: '', goodsId: '', incomeType: '' }),
  prompt: '请输入订单号', dates: '支付时间', groups: [people('支付方'), goods], emptyText: '暂无收入',
}
const refunds = {
  begin: (day: string): Query => ({ keyword: '', timeFrom: day, timeTo: day, refundType: '', paidPeopleId: '', goodsId: '' }),
  prompt: '请输入订单号', dates: '完结/同意时间', emptyText: '暂无退款',
}
const rewarded = (discountType: string, last: string): Kind => ({
  ...incomes, ...shown(api.rewards, rewardCard),
  begin: (day) => ({ ...incomes.begin(day), discountType }),
  sums: () => [found, '优惠{totalDiscount}元', last],
  emptyImage: otherImage, closesOnReset: true, button: 'success',
})
const trades: Omit<Kind, 'list' | 'sumUp'> = {
  begin: (day) => ({
    timeFrom: day, timeTo: day, keyword: '', paidPeopleId: '', goodsId: '', refundType: '', lastTime: '', tradeType: '', tradeStatus: '',
  }),
  prompt: '请输入交易单号', emptyText: '暂无交易',
  groups: [
    { title: '交易方式', field: 'tradeType', from: 'tradeTypeInfos', label: shortName },
    { title: '状态', field: 'tradeStatus', from: 'tradeStatusInfos', label: shortName },
  ],
  sums: () => ['{count}笔，{amount}元'],
  closesOnReset: true,
}

/** Each list by the name of its screen. */
export const kinds = {
  distributionEnterComing: { ...incomes, ...shown(api.teamIncome, incomeCard), sums: () => [found, profits, gainedBy] },
  retailEnterComing: {
    ...incomes, ...shown(api.retailIncome, incomeCard), groups: [goods],
    sums: () => [found, ...(readUser()?.level === 2 ? [profits] : []), gained],
  },
  distributionRefundDetail: {
    ...refunds, ...shown(api.teamRefunds, refundCard), groups: [refundTypes, people('收款方'), goods],
    sums: () => ['{totalCount}笔', '收款人数{peopleCount}, 退款{toBeRefund}元'],
  },
  retailRefundDetail: {
    ...refunds, ...shown(api.retailRefunds, refundCard), groups: [refundTypes, longGoods],
    sums: () => ['{totalCount}笔', '退款{toBeRefund}元'],
  },
  earnTransferDetail: { ...trades, ...shown(api.teamTrades, tradeCard({ back: 'bad', open: 'bad', done: 'bad' })) },
  retailEarningDetail: {
    ...trades, ...shown(api.retailTrades, tradeCard({ back: 'wait', open: 'wait', done: 'ok' })), emptyImage: otherImage, button: 'success',
  },
  distributionIncome: rewarded('1', gainedBy),
  retailIncome: rewarded('2', gained),
} satisfies Record<string, Kind>

/** What a group offers. What is chosen stays among it where nothing more is found by it: it still narrows the list. */
export function optionsOf({ from, label }: Pick<Group, 'from' | 'label'>, note: Pick<Note, Group['from']>, chosen?: Choice) {
  const all = note[from]
  const isLost = chosen && !all.some(({ value }) => value === chosen.value)
  return [...all, ...(isLost ? [{ ...chosen, count: 0 }] : [])].map(({ name, ...one }) => ({ ...one, label: label(name) }))
}
