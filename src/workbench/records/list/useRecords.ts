import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { tellChange } from '@/core/screens/changes'
import { orDone } from '@/core/servers/orDone'
import type { Query } from '@/core/servers/http'
import { text } from '@/core/values/record'
import { latest } from '@/core/servers/requests'
import { isNarrowed } from '@/ui/filter/narrowed'
import { useList, type Page } from '@/ui/list/list'
import { deleteRecord, type CustomerRecord } from '../api'
import { isOnRecord } from '../lookUp'
import { fetchOptions, listRecords, type Options } from './api'
import { filterQuery, plainFilter, turned, type Directions } from './filter'

/** The member's customer records under a filter, and what the filter offers. */
export function useRecords() {
  const filter = reactive(plainFilter())
  const directions = ref<Directions>({ lastOrder: '2', firstOrder: '1' })
  const options = shallowRef<Options>()

  const newestOptions = latest(fetchOptions)
  /** what they offer is a help; the list goes on without */
  const loadOptions = async (query: Query) => void (options.value = (await newestOptions(query).catch(() => undefined)) ?? options.value)

  let asked: Query = {}
  const records = useList(({ number: page }: Page<unknown>, query: Query) => listRecords((asked = query), page), {
    // when somebody last ordered, and how often, stands in their row; who is let in gets one
    of: ['customerRecord', 'order', 'member'], query: () => filterQuery(filter),
    ended: ({ reply }) => void (reply && loadOptions(asked)),
  })
  /** of all pages, without those deleted since */
  const count = ref('')
  watch(() => records.reply, (reply) => (count.value = reply?.count ?? ''))

  return {
    filter, directions, options, records,
    count: computed(() => (records.loaded ? count.value : '')),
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
    async remove(customer: CustomerRecord) {
      await orDone(() => deleteRecord(customer.id), async () => !(await isOnRecord(customer)))
      tellChange('customerRecord', customer.id, null)
      count.value = count.value && text(Number(count.value) - 1)
    },
  }
}
export type Records = ReturnType<typeof useRecords>
