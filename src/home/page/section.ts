import { shallowReactive } from 'vue'
import { latest } from '@/core/servers/requests'

/** A part of the page without which it is still whole: what can't be loaded stays as it was, and nothing is said. */
export function useSection<T>(fetch: () => Promise<T | undefined>, value: T) {
  const newest = latest(fetch)
  const section = shallowReactive({
    value,
    /** the first answer is there, whatever it was */
    settled: false,
    async load() {
      const found = await newest().catch(() => undefined)
      if (found !== undefined) section.value = found
      section.settled = true
    },
  })
  return section
}
