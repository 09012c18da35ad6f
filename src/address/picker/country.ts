import { ref, shallowRef } from 'vue'
import { areasOf, citiesOf, provinces } from '../region/api'
import { arrive, close, opening, wanted, type Choice, type Node, type Path } from './picker'

/** The picker's state; whatever it wants to know is loaded at once. What was chosen earlier may have to be looked up, too. */
export function useCountry(earlier: () => Promise<Choice>) {
  let choice = earlier
  const country = shallowRef(opening)
  /** something that the earlier choice needs is missing */
  const failed = ref(false)

  const levels = [provinces, citiesOf, areasOf]
  const asked = new Set<string>()
  async function ask(path: Path) {
    const code = path.at(-1) ?? ''
    if (asked.has(code)) return
    asked.add(code)
    const found = await Promise.all([levels[path.length]!(code), choice()]).catch(() => undefined)
    asked.delete(code)
    if (found) return change(arrive(country.value, path, ...found))
    country.value = close(country.value, path)
    failed.value = wanted(country.value).length > 0
  }
  function load() {
    failed.value = false
    wanted(country.value).forEach(ask)
  }
  function change(next: Node) {
    country.value = next
    load()
  }
  load()

  return {
    country, change, failed, load,
    /** ticks what another choice says, in place of the earlier one */
    restore(other: Choice) {
      choice = () => Promise.resolve(other)
      change(opening)
    },
  }
}
