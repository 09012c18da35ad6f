import type { Id } from '@/core/values/record'
import { useGoodsPicks } from '../handover'
import { deleteLogisticsTemplate, deleteShippingTemplate, listLogisticsTemplates, listShippingTemplates, type ShippingTemplate } from './api'
import { defaultRateText, regionRateText } from './rates'

interface Fact {
  label: string
  value: string
  bad?: boolean
}
/** A template as the lists show it. */
export interface TemplateRow {
  id: Id
  name: string
  facts: Fact[]
  /** what the screen behind gets */
  picked?: { id: Id; templateName: string }
}
interface TemplateKind {
  of: 'shippingTemplate' | 'logisticsTemplate'
  /** the row for no template */
  none: TemplateRow
  unticked: string
  add: string
  editor: string
  question: (row: TemplateRow) => string
  list: () => Promise<TemplateRow[]>
  remove: (id: Id) => Promise<string>
  pick: (row: TemplateRow) => void
}

const shippingFacts = (template: ShippingTemplate): Fact[] => [
  { label: '默认运费:', value: defaultRateText(template) },
  ...(template.unreachableRegion ? [{ label: '不可到:', value: template.unreachableRegion, bad: true }] : []),
  ...template.shippingTemplateRegions.flatMap((row) => [
    { label: '指定区域:', value: row.specialRegion },
    { label: '', value: regionRateText(row) },
  ]),
]

export const templateKinds: Record<'shipping' | 'logistics', TemplateKind> = {
  shipping: {
    of: 'shippingTemplate',
    none: { id: '', name: '包邮', facts: [{ label: '默认运费:', value: '全国包邮' }], picked: { id: '', templateName: '包邮' } },
    unticked: '请选择运费模版',
    add: '新增运费模版',
    editor: 'templateAddView',
    question: ({ name }) => `确认删除【${name}】吗？`,
    list: async () => (await listShippingTemplates()).map((template) =>
      ({ id: template.id, name: template.templateName, facts: shippingFacts(template), picked: template })),
    remove: deleteShippingTemplate,
    pick: ({ picked }) => void (useGoodsPicks().template = picked),
  },
  logistics: {
    of: 'logisticsTemplate',
    none: { id: '', name: '无模板', facts: [] },
    unticked: '请选择物流模版！',
    add: '新增物流模版',
    editor: 'logistictemplateAddView',
    question: () => '确认删除此模板吗？',
    list: async () => (await listLogisticsTemplates()).map(({ id, logisticsName }) => ({ id, name: logisticsName, facts: [] })),
    remove: deleteLogisticsTemplate,
    // no goods keeps one
    pick: () => {},
  },
}
