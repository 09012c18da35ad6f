import { computed, shallowRef } from 'vue'
import { useList, type List, type Page } from '@/ui/list/list'
import type { Range } from './api'

/** Days with what each has brought, and the sums of them all: a page behind the last day may come without these. */
export function useDays<Day extends { day: string }, Sums>(
  load: (page: Page<Day>, range: Range) => Promise<{ rows: Day[]; sums: Sums }>, range: () => Range,
) {
  const newest = shallowRef<Sums>()
  const days = useList(load as (page: Page<unknown>, range: Range) => Promise<{ rows: { day: string }[]; sums: Sums }>, {
    // a debt was paid, or a reward taken out
    of: 'earning', query: range, id: 'day',
    ended: ({ page, reply }) => void (reply && (page.number === 1 || reply.rows.length) && (newest.value = reply.sums)),
  }) as unknown as List<Day>
  return { days, sums: computed(() => (days.loaded ? newest.value : undefined)) }
}
