import { computed, shallowRef, watch } from 'vue'
import { endFirstLook } from '@/core/servers/firstCalls'
import { onLeft, useLater } from '@/core/screens/screen'

interface Part {
  settled: boolean
}

/**
 * In which order the page is drawn. `ready`: the hot goods may show; they wait for the floor above them, so that they
 * needn't move, but not for long, and the goods below wait no longer for them. `painted`: they stand there, and what lies
 * below the fold can be built.
 */
export function useFirstPaint(goods: Part, floor: Part, below: { loaded: boolean }, isOver: () => boolean) {
  const late = shallowRef(false)
  useLater()(1000, () => (late.value = true))
  const ready = computed(() => (goods.settled || (below.loaded && late.value)) && (floor.settled || late.value))
  const painted = shallowRef(false)
  watch(ready, (is) => is && requestAnimationFrame(() => setTimeout(() => (painted.value = true))), { immediate: true, flush: 'post' })

  watch(() => ready.value || isOver(), endFirstLook, { once: true, flush: 'post' })
  onLeft(endFirstLook)
  return { ready, painted }
}
