import { computed, reactive, ref, watch } from 'vue'
import { tellChange } from '@/core/screens/changes'
import { orDone } from '@/core/servers/orDone'
import { text } from '@/core/values/record'
import { useFilters } from '@/ui/filter/useFilters'
import { useList, type Page } from '@/ui/list/list'
import { deleteRecord, type CustomerRecord } from '../api'
import { isOnRecord } from '../lookUp'
import { fetchOptions, listRecords } from './api'
import { filterQuery, plainFilter, turned, type Directions, type Filter } from './filter'

/** The member's customer records under a filter, and what the filter offers. */
export function useRecords() {
  const filter: Filter = reactive(plainFilter())
  const directions = ref<Directions>({ lastOrder: '2', firstOrder: '1' })
  const { typed, note: options, find, narrowed, withCount } = useFilters({
    // what sorts them leaves nobody out
    filter, plain: () => ({ ...plainFilter(), lastOrder: filter.lastOrder, firstOrder: filter.firstOrder }),
    restart: (): Promise<unknown> => records.restart(), count: (asked) => fetchOptions(filterQuery(asked)),
  })

  const load = withCount(({ number: page }: Page<unknown>, asked: Filter) => listRecords(filterQuery(asked), page))
  // when somebody last ordered, and how often, stands in their row; who is let in gets one
  const records = useList(load, { of: ['customerRecord', 'order', 'member'], query: () => filter })
  /** of all pages, without those deleted since */
  const count = ref('')
  watch(() => records.reply, (reply) => (count.value = reply?.count ?? ''))

  return {
    filter, typed, directions, options, records, find, narrowed,
    count: computed(() => (records.loaded ? count.value : '')),
    sortBy(order: keyof Directions) {
      directions.value = turned(directions.value, order)
      Object.assign(filter, { lastOrder: '', firstOrder: '', [order]: directions.value[order] })
      void find()
    },
    reset() {
      Object.assign(filter, plainFilter())
      typed.value = ''
      directions.value = { ...directions.value, lastOrder: '2' }
      void find()
    },
    async remove(customer: CustomerRecord) {
      await orDone(() => deleteRecord(customer.id), async () => !(await isOnRecord(customer)))
      tellChange('customerRecord', customer.id, null)
      count.value = count.value && text(Number(count.value) - 1)
    },
  }
}
export type Records = ReturnType<typeof useRecords>
