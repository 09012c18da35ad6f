import { anywhere, timeOrRegion, type Analysis, type Metric } from '../frame/filter'
import { belowOf } from './member'

// Every analysis is one frame with its own metrics. What else differs between them stands here, side by side.

const sales = ['销售量', '退款量', '理赔量', '销售额', '退款额', '理赔额', '利润', '退款率', '理赔率'].map((label, i): Metric => ({ value: String(i + 1), label }))
const only = (...codes: number[]) => codes.map((code) => sales[code - 1]!)

const regionKeys = Object.keys(anywhere) as (keyof typeof anywhere)[]
const all = [...regionKeys, 'firstCategoryIds', 'secondCategoryIds'] as const

export const salesAnalysis = (level: number): Analysis => ({
  metrics: sales, offered: level === 1 ? only(1, 2, 3, 4, 5, 6, 8, 9) : level === 2 ? only(1, 2, 3, 4, 5, 6, 7) : [],
  dimensions: timeOrRegion, hasPeriods: true, renewsDates: true, clears: { 1: regionKeys, 2: regionKeys }, scopes: ['regions'],
})

export const goodsAnalysis: Analysis = { metrics: only(1, 2, 3, 4, 5, 6, 8, 9), scopes: ['categories', 'regions'], head: '商品' }

export const supplierAnalysis: Analysis = {
  metrics: [{ value: '1', label: '发货量' }, ...only(3, 9)], scopes: ['categories'], head: '供应商',
}

export const consumerAnalysis: Analysis = {
  metrics: [{ value: '1', label: '消费者数量' }, { value: '3', label: '客单价' }],
  dimensions: timeOrRegion, hasPeriods: true, scopes: ['regions'], scopesByRegion: true, reset: 'view',
}

const people: (Metric & { levels: number[] })[] = [
  { value: '1', label: '用户总数', until: '2', levels: [1] },
  { value: '2', label: '经销商总数', until: '2', levels: [1] },
  { value: '3', label: '客户总数', until: '2', levels: [1, 2] },
  { value: '5', label: '新增经销商', until: '1', levels: [1] },
  { value: '6', label: '新增客户', until: '1', levels: [1, 2] },
]
export const userCounts = (level: number): Analysis => ({
  metrics: people, offered: people.filter(({ levels }) => levels.includes(level)), ofPeople: true,
  dimensions: timeOrRegion, hasPeriods: true, renewsDates: true, clears: { 2: ['areas'] }, scopes: ['districts'], reset: 'butMetric',
})

export const achievements = (level: number): Analysis => ({
  metrics: only(1, 4), dimensions: belowOf(level) ? [{ value: '1', label: `按${belowOf(level)}排名` }, { value: '2', label: `按${belowOf(level)}所在地区` }] : [],
  clears: { 1: [...all], 2: [...all] }, scopes: ['regions', 'categories'], scopesByRegion: true,
})

export const bill: Analysis = { metrics: [] }
