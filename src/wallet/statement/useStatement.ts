import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { dayShown } from '@/core/screens/day'
import { useQuery } from '@/core/screens/screen'
import { formatDate } from '@/core/values/time'
import { followToday } from '@/ui/form/followToday'
import { useList, type Page } from '@/ui/list/list'
import { listMovements, listUnsettled, type Range, type Sums } from './api'
import { movementRow, unsettledRow, type StatementRow } from './movements'

const thisMonth = (day: Date): Range => ({ dateStart: formatDate(day, 'yyyy-MM-01'), dateEnd: formatDate(day, 'yyyy-MM-dd') })
/** As long as a range may be: what waits to be settled may have been paid long before this month. */
const longest = (day: Date): Range =>
  ({ dateStart: formatDate(new Date(day.getFullYear(), day.getMonth(), day.getDate() - 365), 'yyyy-MM-dd'), dateEnd: formatDate(day, 'yyyy-MM-dd') })

/** A list and the sums of what it finds; they go with the rows when something else is looked for. */
function useSummedList<Q extends object>(load: (page: Page<StatementRow>, query: Q) => Promise<{ rows: StatementRow[]; sums: Sums }>, query: () => Q) {
  const sums = shallowRef<Sums>({})
  const list = useList(load, {
    // a payment is a row, and so is a refund
    of: ['wallet', 'order', 'refund'], query,
    // later pages may lack them
    ended: ({ page, reply }) => void (reply && (sums.value = page.number === 1 ? reply.sums : { ...sums.value, ...reply.sums })),
  })
  return { list, sums: computed(() => (list.loaded ? sums.value : {})) }
}

/** What has moved the wallet's balance in a range of days, and what will. */
export function useStatement() {
  const tab = ref(useQuery().tabIndex === '1' ? 1 : 0)
  const usual = (list: number, day = dayShown.value) => (list ? longest : thisMonth)(day)
  const range = reactive(usual(tab.value))
  // each list begins with its own dates, until the member picks some
  watch(tab, (shown, before) => {
    const { dateStart, dateEnd } = usual(before)
    if (range.dateStart === dateStart && range.dateEnd === dateEnd) Object.assign(range, usual(shown))
  }, { flush: 'sync' })
  const detailTypes = ref<number | ''>('')
  const orderType = ref<number | ''>('')

  const moved = useSummedList(
    async (page, query: Range & { detailTypes: number | '' }) => {
      const { rows, sums } = await listMovements(page, query)
      return { rows: rows.map(movementRow), sums }
    },
    () => ({ ...range, detailTypes: detailTypes.value }),
  )
  const waiting = useSummedList(
    async (page, query: Range & { orderType: number | '' }) => {
      const { rows, sums } = await listUnsettled(page, query)
      return { rows: rows.map(unsettledRow), sums }
    },
    () => ({ ...range, orderType: orderType.value }),
  )

  const tabs = [{ name: '余额明细', list: moved.list }, { name: '待结算明细', list: waiting.list }]
  const reload = () => void tabs[tab.value]!.list.restart()
  followToday(range, (day) => usual(tab.value, day), reload)
  return { tab, tabs, range, detailTypes, orderType, spent: moved.sums, waiting: waiting.sums, reload }
}
