import { shallowRef } from 'vue'

/** How wide the screen is, counted in letters of the usual size: 375 px with letters at 160 % are as narrow as 234. */
function measure() {
  const style = getComputedStyle(document.body)
  // phones enlarge letters behind the page's back; only what comes out tells of it
  const scale = parseFloat(style.fontSize) / parseFloat(style.getPropertyValue('--t-body'))
  return innerWidth / (scale || 1)
}
const width = shallowRef(Infinity)
addEventListener('resize', () => (width.value = measure()))

/** Whether two goods still fit beside each other. */
export function roomForTwo() {
  if (width.value === Infinity) width.value = measure()
  return width.value >= 260
}
