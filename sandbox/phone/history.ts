/** iPhones refuse a page that writes more into its history than this, and throw: whatever opens then may fail. */
const [most, seconds] = [100, 30]

export function limitHistory() {
  const written: number[] = []
  for (const name of ['pushState', 'replaceState'] as const) {
    const write = history[name]
    history[name] = function (...entry) {
      const now = performance.now()
      while (written.length && written[0]! < now - seconds * 1000) written.shift()
      if (written.push(now) > most) throw new DOMException(`Attempt to use history.${name}() more than ${most} times per ${seconds} seconds`, 'SecurityError')
      return write.apply(this, entry)
    }
  }
}

/** What the router writes, as far as it is needed here. */
interface Entry {
  back: string | null
  current: string
}

/**
 * Whoever loads the desk anew means the phone's page. The frame that follows begins without a history, so it is given the
 * screen that stood in the earlier one, as its name, with what was noted there and the screen behind it.
 */
export function continueHistory() {
  if (!self.name || history.state) return
  const { back, ...screen } = JSON.parse(self.name) as Entry
  self.name = ''
  if (screen.current !== location.hash.slice(1)) return
  const first = { back: null, forward: null, position: 0, replaced: true }
  if (!back) return history.replaceState({ ...screen, ...first }, '')
  history.replaceState({ ...first, current: back }, '', `#${back}`)
  history.pushState({ ...screen, ...first, back, position: 1 }, '', `#${screen.current}`)
}
