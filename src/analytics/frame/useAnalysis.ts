import { reactive, shallowRef } from 'vue'
import { useRecord } from '@/core/servers/requests'
import { today } from '@/core/values/time'
import { followToday } from '@/ui/form/followToday'
import { firstDay, inUnit } from './dates'
import { plainFilter, resetFilter, usualDates, type Analysis, type AnalysisFilter } from './filter'

/** Figures and the filter that they follow. Nothing of one filter stands under another: `from` is empty until the answer is there. */
export function useAnalysis<T>(analysis: Analysis, ask: (filter: AnalysisFilter) => Promise<T>, start: Partial<AnalysisFilter> = {}) {
  const filter = reactive({ ...plainFilter(analysis, today()), ...start })
  /** what `from` answers */
  const asked = shallowRef({ ...filter })
  const from = useRecord(() => ask(asked.value))

  function loadAnew() {
    asked.value = { ...filter }
    from.record.value = undefined
    void from.load()
  }
  function change(patch: Partial<AnalysisFilter>) {
    Object.assign(filter, patch)
    loadAnew()
    // later calls begin with the whole month that the picker shows
    if (analysis.ofPeople && patch.item) filter.dateFrom = firstDay(inUnit(filter.dateFrom, filter.period))
  }
  function reset() {
    const patch = resetFilter(analysis, filter, today())
    if (analysis.reset === 'view') Object.assign(filter, patch)
    else change(patch)
  }
  followToday(filter, (day) => usualDates(analysis, filter, day), loadAnew)

  return { filter, asked, from, change, reset }
}
