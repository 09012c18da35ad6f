import { tryAgain } from '../servers/http'
import { awaited } from './answers'
import { loadPart } from './loadPart'
import { $tool } from './tool'

let isOnItsWay = false

/** A sheet of buttons in the page: index of the one tapped, -1 when it was closed. `$plus.choose` prefers the phone's own. `name` is heard, not seen. */
export async function choose(...[buttons, description, name]: Parameters<typeof import('./buttonSheet').choose>): Promise<number> {
  // whoever taps again meanwhile gets one sheet
  if (isOnItsWay) return -1
  isOnItsWay = true
  const sheet = await awaited(loadPart(import('./buttonSheet')).finally(() => (isOnItsWay = false)))
  if (!sheet) $tool.showMessage(tryAgain)
  return sheet ? sheet.choose(buttons, description, name) : -1
}
