import { $http, tryAgain } from '@/core/servers/http'
import { id, list, record, text, type Id } from '@/core/values/record'
import { askRecords } from '../api'
import type { RecordForm } from './record'

/** A tag that the member may give. */
export interface CatalogueLabel {
  id: Id
  labelName: string
  labelColor: string
  labelOpacity: string
}
const toLabel = record<CatalogueLabel>({ id, labelName: text, labelColor: text, labelOpacity: text })
export const fetchLabels = async () => list(await askRecords<CatalogueLabel[]>('getLabels'), toLabel)

/** Only the server knows these of a new record. */
const ofServer = ['id', 'ciType', 'specialId', 'firstOrderTime', 'lastOrderTime', 'goodsPieces', 'visitRate']
/** The server expects them, though nothing is ever chosen there. */
const unused = { tag: '', parentGoodsCategoryId: '', goodsTypelist: [], goodsCategoryListArr: [] }

/** A record without an id is a new one. `confirm` answers the server's question, which comes as the refusal "E002". */
export function saveRecord(form: RecordForm, confirm: boolean) {
  const isNew = form.id === ''
  const fields = Object.entries(form).filter(([name]) => !isNew || !ofServer.includes(name))
  return $http.post('/api/consumer/info/save', { ...(isNew && unused), ...Object.fromEntries(fields), ciAgeType: form.ciAgeType ?? '', confirm }, { unanswered: tryAgain })
}
