import { $http, tryAgain } from '@/core/servers/http'
import { asItCame } from '@/core/values/asItCame'
import { id, list, record, text } from '@/core/values/record'
import { askRecords } from '../api'
import type { RecordForm } from './record'

/** A tag that the member may give. */
export type CatalogueLabel = ReturnType<typeof toLabel>
const toLabel = record({ id, labelName: text, labelColor: text, labelOpacity: text })
export const fetchLabels = async () => list(await askRecords<CatalogueLabel[]>('getLabels'), toLabel)

/** Only the server knows these of a new record. */
const ofServer = ['id', 'ciType', 'specialId', 'firstOrderTime', 'lastOrderTime', 'goodsPieces', 'visitRate']
/** The server expects them, though nothing is ever chosen there. */
const unused = { tag: '', parentGoodsCategoryId: '', goodsTypelist: [], goodsCategoryListArr: [] }

/**
 * A record without an id is a new one; of another, opened as `shown`, only what was touched differs from how it came.
 * `confirm` answers the server's question, which comes as the refusal "E002".
 */
export function saveRecord(form: RecordForm, shown: RecordForm, confirm: boolean) {
  const own = Object.fromEntries(Object.entries(form).filter(([name]) => !ofServer.includes(name)))
  const sent = form.id === '' ? { ...unused, ...own, ciAgeType: form.ciAgeType ?? '' } : asItCame(form, shown)
  return $http.post('/api/consumer/info/save', { ...sent, confirm }, { unanswered: tryAgain })
}
