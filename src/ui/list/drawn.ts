import { computed, onScopeDispose, shallowRef, watch, watchPostEffect, type Ref } from 'vue'

/** a screenful and more */
export const step = 60

/**
 * Old phones take seconds to draw thousands of rows: these are drawn as the member comes near them. `foot` stands right below
 * the last one, with `drawn.length` as its key. Other rows begin at their top, unless they are the same ones, read again.
 */
export function useDrawn<T>(rows: () => T[], foot: Ref<HTMLElement | null>, { again = false } = {}) {
  const most = shallowRef(step)
  watch(rows, () => again || (most.value = step))
  let watching: IntersectionObserver | undefined
  watchPostEffect(() => {
    watching?.disconnect()
    if (!foot.value) return
    watching = new IntersectionObserver((seen) => {
      if (seen.some(({ isIntersecting }) => isIntersecting) && most.value < rows().length) most.value += step
    }, { root: foot.value.closest('.rows, .area, .content, [role=listbox]'), rootMargin: '100%' })
    watching.observe(foot.value)
  })
  onScopeDispose(() => watching?.disconnect())
  return computed(() => rows().slice(0, most.value))
}
