import { shallowReactive } from 'vue'
import { latest } from '@/core/servers/requests'
import { shownToday } from './shownToday'

/** A part of the page without which it is still whole: what can't be loaded stays as it was, and nothing is said. */
export function useSection<T>(fetch: () => Promise<T | undefined>, value: T) {
  const newest = latest(fetch)
  const last = shownToday<T>(fetch)
  const section = shallowReactive({
    value: last.value ?? value,
    /** there is something to show, or the first answer has come, whatever it was */
    settled: last.value !== undefined,
    /** the servers have told it to this page */
    fresh: false,
    async load() {
      const found = await newest().catch(() => undefined)
      section.settled = true
      if (found === undefined) return
      section.value = found
      section.fresh = true
      last.keep(found)
    },
  })
  return section
}
