import { watch } from 'vue'
import { usePlace } from './places'
import { useVisible } from './screen'

/** The screen's title where it depends on what is shown: `useTitle(() => activity.value?.activityName)`. Until it is known, the route's stands. */
export function useTitle(title: () => string | undefined) {
  const place = usePlace()
  const visible = useVisible()
  watch(() => visible.value && title(), (known) => {
    if (known) document.title = place.title = known
  }, { immediate: true, flush: 'post' })
}
