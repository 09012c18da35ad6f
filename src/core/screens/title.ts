import { watch } from 'vue'
import { usePlace } from './places'
import { useVisible } from './screen'

/**
 * The screen's title where it depends on what is shown: `useTitle(() => activity.value?.activityName)`. Until it is known,
 * the route's stands. Without `bar` only the page is called so, as browsers and shared links show it.
 */
export function useTitle(title: () => string | undefined, { bar = true } = {}) {
  const place = usePlace()
  const visible = useVisible()
  watch(() => visible.value && title(), (known) => {
    if (!known) return
    document.title = known
    if (bar) place.title = known
  }, { immediate: true, flush: 'post' })
}
