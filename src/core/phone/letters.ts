import { shallowRef } from 'vue'

/**
 * Phones enlarge letters and their lines behind the page's back, and leave boxes as they are. Mostly boxes grow with what
 * they hold. Where that isn't enough, `:root.large` says that they are enlarged, `:root.narrow` that few of them fit on a
 * line, and `--letters` is how much larger they are.
 */
const isNarrow = shallowRef(false)

function measure() {
  const style = getComputedStyle(document.body)
  // only what comes out tells of it
  const scale = parseFloat(style.fontSize) / parseFloat(style.getPropertyValue('--t-body')) || 1
  isNarrow.value = innerWidth / scale < 260
  document.documentElement.classList.toggle('large', scale > 1.05)
  document.documentElement.classList.toggle('narrow', isNarrow.value)
  document.documentElement.style.setProperty('--letters', String(scale))
}

export function followLetters() {
  measure()
  addEventListener('resize', measure)
}

/** Whether few letters fit on a line, and so no two goods beside each other. */
export const fewFit = () => isNarrow.value
