import { computed, reactive } from 'vue'
import type { Id } from '@/core/values/record'
import { latest } from '@/core/servers/requests'
import { $tool } from '@/core/screens/tool'
import type { GoodsListItem } from '../goods/api'
import { getHotGoods, type Day } from './api'
import { shownToday } from './shownToday'
import { track } from './track'

export const dayNames = { today: '今日爆品', tomorrow: '明日预告' } as const
const places = { today: '今日主推', tomorrow: '明日预告' } as const

/** The hot goods of today and tomorrow, and which of them are shown. */
export function useHotGoods() {
  const last = shownToday<Record<Day, GoodsListItem[]>>('hot')
  const hot = reactive({
    goods: { today: [], tomorrow: [], ...last.value } as Record<Day, GoodsListItem[]>,
    /** ids of the lists that may be shared */
    shareIds: {} as Partial<Record<Day, Id>>,
    /** the place that is chosen above the goods: the first belongs to tomorrow's where today has none */
    slot: 0 as 0 | 1,
    /** the day that was chosen last by name */
    named: 'today' as Day,
    settled: Boolean(last.value),
  })
  const shown = computed<Day>(() => (hot.slot === 0 && hot.goods.today.length ? 'today' : 'tomorrow'))

  const loadDay = (day: Day) =>
    latest(async () => {
      const reply = await getHotGoods(day)
      hot.shareIds[day] = reply?.shareFlag === 1 ? reply.id : undefined
      hot.goods[day] = reply?.goodsList ?? []
      last.keep({ ...hot.goods })
      const seen = hot.named === day || (day === 'tomorrow' && shown.value === day)
      if (seen) hot.goods[day].forEach((_, i) => track([places[day], 2, places[day] + (i + 1), 1]))
    })
  const loads = { today: loadDay('today'), tomorrow: loadDay('tomorrow') }
  const load = (day: Day) =>
    loads[day]().catch((error) => $tool.showFailure(error)).finally(() => (hot.settled ||= day === 'today'))

  return {
    hot,
    shown,
    load,
    choose(slot: 0 | 1, day: Day) {
      hot.slot = slot
      hot.named = day
      void load(day)
    },
    /** back to the first place, as after pulling down */
    reset() {
      hot.slot = 0
      if (hot.goods.today.length) hot.named = 'today'
    },
    /** a goods was tapped, at a place counted from 0 */
    tapped(index: number) {
      const place = hot.slot === 0 ? places.today : places.tomorrow
      track([place, 2, place + (index + 1), 2])
    },
  }
}
export type HotGoodsState = ReturnType<typeof useHotGoods>
