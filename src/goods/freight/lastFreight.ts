import { stored } from '@/core/phone/stored'
import type { GoodsFreight } from './api'

/** The rules that were set last. They are saved with their goods, so until then only they are true. */
export const lastFreight = stored<GoodsFreight>('oldTemp', 'login')
