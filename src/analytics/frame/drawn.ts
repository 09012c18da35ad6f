import { computed, onScopeDispose, shallowRef, watch, watchPostEffect, type Ref } from 'vue'

const step = 60

/**
 * Old phones take seconds to draw thousands of rows: these are drawn as the member comes near them. `foot` stands right below
 * the last one, with `drawn.length` as its key.
 */
export function useDrawn<T>(rows: () => T[], foot: Ref<HTMLElement | null>) {
  const most = shallowRef(step)
  watch(rows, () => (most.value = step))
  let watching: IntersectionObserver | undefined
  watchPostEffect(() => {
    watching?.disconnect()
    if (!foot.value) return
    watching = new IntersectionObserver((seen) => {
      if (seen.some(({ isIntersecting }) => isIntersecting) && most.value < rows().length) most.value += step
    }, { root: foot.value.closest('.rows, .area'), rootMargin: '100%' })
    watching.observe(foot.value)
  })
  onScopeDispose(() => watching?.disconnect())
  return computed(() => rows().slice(0, most.value))
}
