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
