import { computed, nextTick, shallowRef, useTemplateRef, watch } from 'vue'

/** a screenful and more */
const many = 60

interface Drawn<T> {
  /** is drawn in any case, at the top */
  isFirst?: (row: T) => boolean
  /** rows that are read again are the same ones: they stay drawn */
  again?: boolean
}

/**
 * Some members have thousands of customers, tags and goods, and old phones take seconds to draw them: of a list that comes
 * whole, what the member comes near to is drawn. Behind its rows stands the mark that draws more:
 *   const { drawn, isMore } = useDrawn(() => rows) →  <i v-if="isMore" ref="end" />
 */
export function useDrawn<T>(rows: () => T[], { isFirst, again = false }: Drawn<T> = {}) {
  const most = shallowRef(many)
  watch(rows, () => again || (most.value = many))
  const end = useTemplateRef<HTMLElement>('end')
  watch(end, (mark, _before, onCleanup) => {
    if (!mark) return
    const watcher = new IntersectionObserver((seen) => {
      if (!seen.some(({ isIntersecting }) => isIntersecting)) return
      most.value += many
      // it may be in sight still
      void nextTick(() => {
        watcher.unobserve(mark)
        watcher.observe(mark)
      })
    }, { root: mark.closest('.rows, .area, .content, [role=listbox]'), rootMargin: '100%' })
    watcher.observe(mark)
    onCleanup(() => watcher.disconnect())
  })
  return {
    drawn: computed(() => [...(isFirst ? rows().slice(most.value).filter(isFirst) : []), ...rows().slice(0, most.value)]),
    isMore: computed(() => most.value < rows().length),
  }
}
/** Whether a list is so long that it would push aside what stands below it. */
export const isLongList = (rows: unknown[]) => rows.length > many
