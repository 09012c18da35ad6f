import type { LocationQueryRaw } from 'vue-router'
import { back } from './back'
import { note, noted } from './noted'
import { position } from './places'
import { router } from './router'
import { onShown } from './screen'

/** On its way to the screen behind. */
let brought: { from: number; value: unknown } | undefined

/**
 * For what is picked on a screen of its own. It arrives also where the page was loaded anew meanwhile, and the screen that asked
 * is built only now; whoever leaves the picker another way changes nothing.
 *   const pickRegions = usePicker('provinceView', (regions: PickedRegions, row) => Object.assign(rows[row]!, regions))
 *   // @tap="pickRegions({ province }, i)"
 *   await bringBack(regions) // on the screen of that name
 */
export function usePicker<T>(name: string, take: (value: T, which: number) => void) {
  onShown(() => {
    const { picking } = noted()
    if (picking?.name !== name || !brought || position() !== brought.from - 1) return
    const { value } = brought
    brought = undefined
    take(value as T, picking.which)
  })
  return (query: LocationQueryRaw = {}, which = 0) => {
    note({ picking: { name, which } })
    return router.push({ name, query })
  }
}

/** Goes back with what was picked. */
export function bringBack(value: unknown, leave: () => Promise<unknown> = back) {
  brought = { from: position(), value }
  return leave()
}
