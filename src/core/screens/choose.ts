import { tryAgain } from '../servers/http'
import { awaited } from './answers'
import { loadPart } from './loadPart'
import { $tool } from './tool'

/** A sheet of buttons in the page: index of the one tapped, -1 when it was closed. `$plus.choose` prefers the phone's own. `name` is heard, not seen. */
export async function choose(...[buttons, description, name]: Parameters<typeof import('./buttonSheet').choose>): Promise<number> {
  const sheet = await awaited(loadPart(import('./buttonSheet')))
  if (!sheet) $tool.showMessage(tryAgain)
  return sheet ? sheet.choose(buttons, description, name) : -1
}
