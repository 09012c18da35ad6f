import { computed, reactive, ref, shallowRef, watch } from 'vue'
import type { Query } from '@/core/servers/http'
import { sameId } from '@/core/values/record'
import { latest } from '@/core/servers/requests'
import { onShown } from '@/core/screens/screen'
import { isNarrowed } from '@/ui/filter/narrowed'
import { useList, type Page } from '@/ui/list/list'
import { deleteRecord, fetchRecord, type CustomerRecord } from '../api'
import { useRecordsHandover } from '../handover'
import { fetchOptions, listRecords, type Options } from './api'
import { filterQuery, plainFilter, turned, type Directions } from './filter'
import { readOn } from './readOn'

const pageSize = 20

/** The member's customer records under a filter, and what the filter offers. */
export function useRecords() {
  const filter = reactive(plainFilter())
  const directions = ref<Directions>({ lastOrder: '2', firstOrder: '1' })
  const options = shallowRef<Options>()

  const newestOptions = latest(fetchOptions)
  /** what they offer is a help; the list goes on without */
  const loadOptions = async (query: Query) => void (options.value = (await newestOptions(query).catch(() => undefined)) ?? options.value)

  let asked: Query = {}
  /** the last page that was read, and what was deleted since: by so much the server's pages begin earlier */
  let place = { read: 0, deleted: 0 }
  async function loadPage({ number }: Page<unknown>, query: Query): Promise<{ count: string; rows: CustomerRecord[]; read: number; deleted: number }> {
    asked = query
    const { read, deleted } = place
    const isFirst = number === 1
    const found = await readOn((page) => listRecords(query, page), isFirst ? 0 : Math.max(0, read - Math.ceil(deleted / pageSize)), isFirst ? [] : records.rows, pageSize)
    return { ...found, deleted }
  }
  const records = useList(loadPage, {
    size: pageSize, query: () => filterQuery(filter),
    ended({ reply }) {
      if (!reply) return
      place = { read: reply.read, deleted: place.deleted - reply.deleted }
      void loadOptions(asked)
    },
  })

  onShown(({ from, first }) => void (first || from !== 'editConsumer' || records.refresh()))
  const handover = useRecordsHandover()
  watch(() => handover.saved, (saved) => saved && void (saved.id === '' ? records.refresh() : renew(saved.id)))
  /** it alone is read again, and the list stays where it was */
  async function renew(changedId: CustomerRecord['id']) {
    const fresh = await fetchRecord(changedId).catch(() => undefined)
    const row = records.rows.find(({ id }) => sameId(id, changedId))
    if (fresh && row) Object.assign(row, fresh)
  }

  return {
    filter, directions, options, records,
    count: computed(() => (records.loaded ? records.reply?.count : '')),
    narrowed: computed(() => isNarrowed({ ...filter, lastOrder: '', firstOrder: '' }, { ...plainFilter(), lastOrder: '', firstOrder: '' })),
    sortBy(order: keyof Directions) {
      directions.value = turned(directions.value, order)
      Object.assign(filter, { lastOrder: '', firstOrder: '', [order]: directions.value[order] })
      void records.restart()
    },
    reset() {
      Object.assign(filter, plainFilter())
      directions.value = { ...directions.value, lastOrder: '2' }
      void records.restart()
    },
    async remove({ id }: CustomerRecord) {
      await deleteRecord(id)
      records.remove(id)
      place.deleted++
    },
  }
}
export type Records = ReturnType<typeof useRecords>
