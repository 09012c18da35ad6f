import { $http } from '@/core/servers/http'
import { id, list, text, type Id } from '@/core/values/record'

/** What a form offers to pick from. */
export interface Choice {
  value: string
  label: string
}
const choice = (value: Id, label: string): Choice => ({ value: text(value), label: text(label) })

/** What is ticked is kept by its id, as the server wrote it. */
export interface Tick {
  value: Id
  label: string
}
const tick = (value: Id, label: string): Tick => ({ value: id(value), label: text(label) })

/** "" and 1 for the first level; below a category its id and 2 */
export async function listCategories(pid: Id, level: 1 | 2): Promise<Choice[]> {
  const { data } = await $http.get<{ data: { id: Id; name: string }[] | null } | null>('/api/goods/goodsCategoryList', { params: { pid, level } })
  return list(data?.data, ({ id, name }) => choice(id, name))
}
/** "生鲜包邮(ID:3)" */
export const templateLabel = (name: string, templateId: Id) => `${name}(ID:${templateId})`
export async function listTemplates(): Promise<Choice[]> {
  const { data } = await $http.get<{ id: Id; templateName: string }[] | null>('/api/shippingTemplate/selectList')
  return list(data, ({ id, templateName }) => choice(id, templateLabel(text(templateName), id)))
}
export async function listSuppliers(): Promise<Tick[]> {
  const { data } = await $http.get<{ supplierId: Id; supplierName: string }[] | null>('/api/goods/getSuppliers')
  return list(data, ({ supplierId, supplierName }) => tick(supplierId, supplierName))
}
export async function listTopics(): Promise<Tick[]> {
  const { data } = await $http.get<{ id: Id; topicName: string }[] | null>('/api/topic/list')
  return list(data, ({ id, topicName }) => tick(id, topicName))
}
export async function listLabels(): Promise<Tick[]> {
  const { data } = await $http.get<{ id: Id; labelName: string }[] | null>('/api/label/list')
  return list(data, ({ id, labelName }) => tick(id, labelName))
}
