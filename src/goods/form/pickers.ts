import { noted } from '@/core/screens/noted'
import { router } from '@/core/screens/router'
import { onShown } from '@/core/screens/screen'
import { text } from '@/core/values/record'
import type { GoodsRecord } from '../record'
import { lastFreight } from '../freight/lastFreight'
import { openRelated, useGoodsPicks } from '../handover'
import { templateLabel } from './api'

/** The rows that lead to another screen, by their field. */
export const usePickers = (goods: GoodsRecord) => ({
  relatedList: () => openRelated(goods),
  courseTitle: () => router.push({ name: 'courseSelect2', query: { id: 4, chooseId: goods.courseId } }),
  sourceGoodsName: () => router.push({ name: 'materialSelect', query: { selectMode: 'true', id: goods.sourceGoodsId } }),
})

/** What was picked elsewhere comes in when the member returns; everything else stays as it was left. */
export function takePicks(goods: GoodsRecord) {
  const picks = useGoodsPicks()
  // the page was loaded anew while the picker was in front: the form is built only now, and takes what was picked all the same
  const isBehind = Boolean(noted().forward)
  if (!isBehind) {
    useGoodsPicks.reset()
    lastFreight.remove()
  }
  onShown(({ first }) => {
    if (first && !isBehind) return
    const { subDetail, associatedGoods, course, material, template, serviceScope } = picks
    if (subDetail !== undefined) goods.goodsDetails = subDetail
    if (associatedGoods) goods.relatedList = associatedGoods
    if (course) Object.assign(goods, { courseId: course.bcCourseId, courseTitle: course.courseTitle })
    if (material) Object.assign(goods, { sourceGoodsId: material.id, sourceGoodsName: material.goodsName })
    if (serviceScope !== undefined) goods.serviceScope = serviceScope
    if (template) {
      goods.shippingTemplate = template
      if (template.templateName) {
        goods.shippingTemplateId = text(template.id)
        goods.shippingTemplateName = template.id ? templateLabel(template.templateName, template.id) : template.templateName
      }
    }
    useGoodsPicks.reset()
  })
}
