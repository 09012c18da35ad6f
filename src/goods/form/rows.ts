import type { GoodsRecord } from '../record'

/** The screens that show a goods row by row, named as their routes. */
export type GoodsScreen = 'publish' | 'publishPeriodic' | 'preview' | 'previewPeriodic'

const forms: GoodsScreen[] = ['publish', 'publishPeriodic']
const previews: GoodsScreen[] = ['preview', 'previewPeriodic']
const standard: GoodsScreen[] = ['publish', 'preview']
const periodic: GoodsScreen[] = ['publishPeriodic', 'previewPeriodic']

const choices = <V extends string | number>(words: Record<string, V>) => Object.entries(words).map(([label, value]) => ({ label, value }))
const fixed = {
  percentage: choices({ '0': 0, '10%': 0.1, '20%': 0.2, '30%': 0.3, '45%': 0.45, '100%': 1 }).sort((a, b) => a.value - b.value),
  limitRule: choices({ 不限购: '0', '限购(按用户身份)': '1', '限购(仅新用户)': '2' }),
  level: choices({ 常规品: '0', 会员日主推品: '1', A品: '2', S品: '3' }),
}
export const customers = choices({ 顾客不可见: '0', 所有顾客: '1', 新顾客: '2', 老顾客: '3' })
export const members = choices({ 会员不可见: '0', 所有会员: '1', 实体店会员: '2' })

type Fields<T> = { [K in keyof GoodsRecord]: GoodsRecord[K] extends T ? K : never }[keyof GoodsRecord]
export type TextKey = Fields<string>
export type TicksKey = 'supplierIds' | 'topicIds' | 'labelIds'

interface Common {
  label: string
  /** stands where there is no value yet */
  prompt: string
  /** where another screen words it differently */
  prompts?: Partial<Record<GoodsScreen, string>>
  /** the screens that have this row; all of them unless given */
  on?: GoodsScreen[]
  shown?: (goods: GoodsRecord) => boolean
}

/** One row: what it is called, the field behind it, and how it is filled in. */
export type GoodsRow = Common & (
  | { control: 'text'; field: TextKey; keyboard?: 'digits' | 'decimal'; maxlength?: number; lengths?: Partial<Record<GoodsScreen, number>>; fixedOn?: GoodsScreen[] }
  /** a day counted from the order: "第 T + 3 日" */
  | { control: 'dayAfter'; field: 'firstSendBegin' | 'firstSendEnd' }
  /** a long text, written in a dialog */
  | { control: 'words'; field: TextKey; lines: number; maxlength: number; dialogPrompt?: string; cut?: number }
  | { control: 'options'; field: TextKey; options: { label: string; value: string }[] }
  | { control: 'percentage'; field: 'deductionPercentage'; options: { label: string; value: number }[] }
  | { control: 'ticks'; field: TicksKey; most?: number }
  | { control: 'increase'; field: 'placeIncrType' | 'logisticsIncrType' }
  /** leads to a picker, which hands its choice back */
  | { control: 'picker'; field: 'courseTitle' | 'sourceGoodsName' | 'relatedList' }
  | { control: 'date'; field: 'replenishmentDate' | 'estimatedShelfTimeStr'; time?: boolean }
  /** each with a piece of its own */
  | { control: 'name' | 'ratios' | 'category' | 'subCategory' | 'template' | 'stock' | 'sort' | 'live' | 'audience' | 'recovered' | 'limits' }
)

const text = (label: string, field: TextKey, prompt: string, more: Partial<Common & { keyboard: 'digits' | 'decimal'; maxlength: number; lengths: Partial<Record<GoodsScreen, number>>; fixedOn: GoodsScreen[] }> = {}): GoodsRow =>
  ({ control: 'text', label, field, prompt, ...more })
const words = (label: string, field: TextKey, prompt: string, [lines, maxlength]: [number, number], more: { dialogPrompt?: string; cut?: number } = {}): GoodsRow =>
  ({ control: 'words', label, field, prompt, lines, maxlength, ...more })

/** Every row of a goods, card by card, for the forms and the previews alike. */
const cards: GoodsRow[][] = [
  [
    { control: 'name', label: '商品名称', prompt: '请输入' },
    text('商品简称', 'goodsAbbreviation', '请输入', { maxlength: 50 }),
    text('商品编码', 'goodsCode', '请输入商品编码'),
    { control: 'ratios', label: '商品比例', prompt: '' },
    { control: 'category', label: '商品类别(一级)', prompt: '请选择商品类别(一级)' },
    { control: 'subCategory', label: '商品类别(二级)', prompt: '请输入商品类别(二级)', shown: (goods) => !!goods.parentGoodsCategoryId },
    text('商品产地', 'goodsOrigin', '请输入商品产地'),
    text('商品规格', 'goodsSpecifications', '请输入商品规格', { lengths: { publish: 100, publishPeriodic: 40 } }),
    text('商品包装', 'goodsPacking', '请输入商品包装'),
    text('保质期', 'goodsExp', '请输入保质期', { lengths: { publish: 100 } }),
    words('商品介绍', 'goodsIntroduce', '请填写商品介绍', [8, 1000]),
    words('推荐文案', 'giveLoves', '请输入推荐文案', [3, 25], { dialogPrompt: '请填写推荐文案', cut: 10 }),
  ],
  [
    words('支持快递', 'supportExpress', '请填写支持快递', [8, Infinity]),
    { control: 'template', label: '运费设置', prompt: '请输入运费模板名称', prompts: { preview: '请设置运费', previewPeriodic: '请设置运费' } },
    text('发货地点', 'goodsDelivery', '请输入发货地点'),
    words('售前须知', 'presaleInstructions', '请填写售前须知', [8, 1000]),
    words('售后须知', 'aftersaleInstructions', '请填写售后须知', [8, 1000]),
    { control: 'picker', label: '课程', field: 'courseTitle', prompt: '请选择课程' },
    { control: 'picker', label: '素材', field: 'sourceGoodsName', prompt: '请选择素材' },
  ],
  [
    text('划线价(元)', 'linePrice', '请输入划线价', { keyboard: 'decimal' }),
    text('零售价(元)', 'retailPrice', '请输入零售价', { keyboard: 'decimal' }),
    text('客户价(元)', 'specialAgentPrice', '请输入客户价', { keyboard: 'decimal' }),
    text('经销商价(元)', 'exclusiveAgentPrice', '请输入经销商价', { keyboard: 'decimal' }),
    { control: 'percentage', label: 'Velstar抵扣比例', field: 'deductionPercentage', prompt: '请选择抵扣比例', options: fixed.percentage },
    { control: 'stock', label: '库存(件)', prompt: '请输入库存', prompts: { publishPeriodic: '无限库存' } },
    text('预售库存(件)', 'preStock', '请输入预售库存', { keyboard: 'digits', on: standard }),
    text('预警库存(件)', 'warningStock', '请输入预警库存', { keyboard: 'digits', on: ['publish'] }),
    { control: 'dayAfter', label: '首次发货可选最早日期', field: 'firstSendBegin', prompt: '请输入', on: periodic },
    { control: 'dayAfter', label: '首次发货可选最晚日期', field: 'firstSendEnd', prompt: '请输入', on: periodic },
    text('发货周期(天)', 'sendCycle', '请输入', { on: periodic, fixedOn: forms }),
    text('发货次数(次)', 'sendCount', '请输入', { on: periodic }),
    text('日发货能力(件)', 'dailyMaxSendPieces', '请输入', { on: periodic }),
    text('起售件数', 'placeLeastPieces', '请输入', { maxlength: 4, prompts: { publishPeriodic: '请输入起售件数', previewPeriodic: '请输入起售件数' } }),
    { control: 'increase', label: '', field: 'placeIncrType', prompt: '', shown: (goods) => !['', '0'].includes(goods.placeLeastPieces) },
    text('物流最小配送件数', 'logisticsLeastPieces', '请输入', { prompts: { publishPeriodic: '请输入最小配送件数', previewPeriodic: '请输入最小配送件数' } }),
    { control: 'increase', label: '', field: 'logisticsIncrType', prompt: '', shown: (goods) => !['', '0'].includes(goods.logisticsLeastPieces) },
    { control: 'sort', label: '商品排序', prompt: '' },
  ],
  [
    { control: 'live', label: '直播链接', prompt: '请选择直播链接' },
    { control: 'ticks', label: '供应商', field: 'supplierIds', prompt: '请选择供应商' },
    { control: 'ticks', label: '标签', field: 'labelIds', prompt: '请选择标签', most: 1 },
    { control: 'audience', label: '面向对象', prompt: '' },
    { control: 'ticks', label: '专题', field: 'topicIds', prompt: '请选择专题', shown: (goods) => goods.goodsConsumer !== '0' },
    text('计入统计', 'countNum', '请输入计入统计数量'),
    text('月销量排行', 'shareNum', '请输入月销量排行数量'),
    text('失效时间(小时)', 'invalidDuration', '请输入失效时间', { fixedOn: ['publishPeriodic'] }),
    text('理赔件上报时效(天)', 'afterSaleTimeLimit', '请输入理赔件上报时效'),
    text('问题件上报时效(天)', 'afterSaleWtjTimeLimit', '请输入问题件上报时效'),
    { control: 'recovered', label: '回收订单(件)', prompt: '', on: forms },
    text('单颗理赔价(元)', 'aftersaleSinglePrice', '请输入单颗理赔价', { keyboard: 'decimal', on: ['publishPeriodic', ...previews] }),
    { control: 'limits', label: '限购规则', prompt: '请选择' },
    words('关联搜索词', 'relatedWords', '请输入关联搜索词', [5, 200], { dialogPrompt: '请填写关联搜索词（以‘，’号分隔）' }),
    { control: 'picker', label: '关联推荐', field: 'relatedList', prompt: '请选择', on: [...forms, 'preview'] },
    { control: 'date', label: '预计补货', field: 'replenishmentDate', prompt: '请选择日期', on: standard },
    { control: 'date', label: '预计上架时间', field: 'estimatedShelfTimeStr', prompt: '请选择日期', time: true, on: standard },
    text('预计售后率(%)', 'forecastAfterSaleRate', '请输入', { keyboard: 'decimal' }),
    text('商品品牌', 'goodsBrand', '请输入'),
    { control: 'options', label: '商品定级', field: 'goodsLevel', prompt: '请选择', options: fixed.level },
    text('商品统计', 'goodsStatistical', '请输入'),
  ],
]
export const limitRules = fixed.limitRule

export const rowsOf = (screen: GoodsScreen): GoodsRow[][] =>
  cards.map((rows) => rows.filter(({ on }) => !on || on.includes(screen)))
export const promptOf = ({ prompt, prompts }: GoodsRow, screen: GoodsScreen) => prompts?.[screen] ?? prompt
