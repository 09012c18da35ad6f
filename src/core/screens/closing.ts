import { ref, watch } from 'vue'
import { back } from './back'
import { useLater, useVisible } from './screen'

/**
 * A form that was saved goes back: `const isSaved = useClosing()`, then `isSaved.value = true`. Whoever has opened another
 * screen meanwhile goes back from the form when they return to it. Until then nothing more should be sent. `leave` leads
 * elsewhere than back.
 */
export function useClosing(delay = 0, leave: () => unknown = back) {
  const isSaved = ref(false)
  const visible = useVisible()
  const later = useLater()
  watch(() => isSaved.value && visible.value, (isDue) => isDue && later(delay, () => void leave()))
  return isSaved
}
