import { computed, reactive, ref, shallowRef } from 'vue'
import type { Query } from '@/core/http'
import { sameId, text } from '@/core/record'
import { latest } from '@/core/requests'
import { onShown } from '@/core/screen'
import { isNarrowed } from '@/ui/filter/narrowed'
import { useList, type Page } from '@/ui/list/list'
import { deleteRecord, fetchRecord, type CustomerRecord } from '../api'
import { useRecordsHandover } from '../handover'
import { fetchOptions, listRecords, type Options } from './api'
import { filterQuery, plainFilter, turned, type Directions } from './filter'

const pageSize = 20

/** The member's customer records under a filter, and what the filter offers. */
export function useRecords() {
  const filter = reactive(plainFilter())
  const directions = ref<Directions>({ lastOrder: '2', firstOrder: '1' })
  const options = shallowRef<Options>()
  const count = ref('')

  const newestOptions = latest(fetchOptions)
  /** what they offer is a help; the list goes on without */
  const loadOptions = async (query: Query) => void (options.value = (await newestOptions(query).catch(() => undefined)) ?? options.value)

  let asked: Query = {}
  /** After a deletion the server's pages begin earlier: the one before brings what would be skipped. */
  let deleted = 0
  async function loadPage({ number }: Page<unknown>, query: Query): Promise<{ count: string; rows: CustomerRecord[] }> {
    asked = query
    const missing = number === 1 ? 0 : deleted
    const first = Math.max(1, number - Math.ceil(missing / pageSize))
    const pages = await Promise.all(Array.from({ length: number - first + 1 }, (_, i) => listRecords(query, first + i)))
    deleted = number === 1 ? 0 : deleted - missing
    const shown = new Set(number === 1 ? [] : records.rows.map(({ id }) => text(id)))
    return { count: pages.at(-1)!.count, rows: pages.flatMap(({ rows }) => rows).filter(({ id }) => !shown.has(text(id))) }
  }
  const records = useList(loadPage, {
    size: pageSize, query: () => filterQuery(filter),
    ended({ reply }) {
      if (!reply) return
      count.value = reply.count
      void loadOptions(asked)
    },
  })

  const handover = useRecordsHandover()
  onShown(({ from, first }) => {
    const { changedId } = handover
    handover.changedId = ''
    if (first) return
    if (from === 'editConsumer') void records.refresh()
    else if (changedId) void renew(changedId)
  })
  /** a record was changed on the way: it alone is read again, and the list stays where it was */
  async function renew(changedId: CustomerRecord['id']) {
    const fresh = await fetchRecord(changedId).catch(() => undefined)
    const row = records.rows.find(({ id }) => sameId(id, changedId))
    if (fresh && row) Object.assign(row, fresh)
  }

  return {
    filter, directions, options, count, records,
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
      deleted++
    },
  }
}
export type Records = ReturnType<typeof useRecords>
