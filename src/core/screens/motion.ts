/** How something moves into sight after a tap: at once for whoever gets dizzy, and has told the phone so. */
export const smooth = (): ScrollBehavior => (matchMedia('(prefers-reduced-motion: reduce)').matches ? 'instant' : 'smooth')
