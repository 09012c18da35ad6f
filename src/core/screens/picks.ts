import type { LocationQueryRaw } from 'vue-router'
import { untilInFront } from './answers'
import { back } from './back'
import { note, noted } from './noted'
import { position } from './places'
import { router } from './router'
import { onShown } from './screen'

/** On its way to the screen that asked, which lies there in the history. */
let brought: { to: number; value: unknown } | undefined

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
    if (picking?.name !== name || !brought || position() !== brought.to) return
    const { value } = brought
    brought = undefined
    take(value as T, picking.which)
  })
  return (query: LocationQueryRaw = {}, which = 0) => {
    brought = undefined
    note({ picking: { name, which } })
    return router.push({ name, query })
  }
}

/** Goes back with what was picked, over so many screens: what is to be picked may be added on a further one. */
export async function bringBack(value: unknown, leave: () => Promise<unknown> = back, steps = 1) {
  if (!(await untilInFront())) return
  brought = { to: position() - steps, value }
  await leave()
}
