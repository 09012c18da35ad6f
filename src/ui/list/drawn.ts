import { computed, nextTick, ref, useTemplateRef, watch } from 'vue'

/** about two screens of short rows */
const many = 60

/**
 * Some members have thousands of customers, tags and goods: of a list that comes whole, what is scrolled to is drawn, and
 * what `isFirst` in any case. Behind the rows stands the mark that draws more once it is reached:
 *   const { drawn, isMore } = useDrawn(() => rows) →  <i v-if="isMore" ref="end" />
 */
export function useDrawn<T>(rows: () => T[], isFirst: (row: T) => boolean = () => false) {
  const most = ref(many)
  const end = useTemplateRef<HTMLElement>('end')
  watch(end, (mark, _before, onCleanup) => {
    if (!mark) return
    const watcher = new IntersectionObserver(([entry]) => {
      if (!entry?.isIntersecting) return
      most.value += many
      // it may be in sight still
      void nextTick(() => {
        watcher.unobserve(mark)
        watcher.observe(mark)
      })
    }, { rootMargin: '200px' })
    watcher.observe(mark)
    onCleanup(() => watcher.disconnect())
  })
  return {
    drawn: computed(() => [...rows().slice(most.value).filter(isFirst), ...rows().slice(0, most.value)]),
    isMore: computed(() => most.value < rows().length),
  }
}
/** Whether a list is so long that it would push aside what stands below it. */
export const isLongList = (rows: unknown[]) => rows.length > many
