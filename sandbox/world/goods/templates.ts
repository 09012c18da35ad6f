import { room } from '..'
import type { FreightName } from './freight'

/** Freight by pieces, as merchants keep it; goods name the one that prices them. */
export interface ShippingTemplate {
  id: number
  templateName: string
  /** what the import page counts with */
  freight: FreightName
}

export const shippingTemplates = room((): ShippingTemplate[] => [
  { id: 31, templateName: '全国包邮', freight: 'free' },
  { id: 32, templateName: '冷链生鲜', freight: 'cold' },
  { id: 33, templateName: '瓜类重货', freight: 'heavy' },
])
