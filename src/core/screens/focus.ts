/**
 * Whoever goes by what is read out is led back to where they were once a layer closes: `const back = keepFocus()` before it
 * opens, `back()` after. A field would bring up the keyboard again.
 */
export function keepFocus() {
  const before = document.activeElement
  return () => {
    if (before instanceof HTMLElement && before.isConnected && !before.matches('body, input, textarea')) before.focus({ preventScroll: true })
  }
}
