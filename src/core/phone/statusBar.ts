import { bridge } from './bridge'
import { router } from '../screens/router'

/** Whether dark letters can be read on a colour such as "#fff" or "#FFEFEF". */
function isLight(colour: string) {
  const digits = colour.slice(1).replace(/^(.)(.)(.)$/, '$1$1$2$2$3$3')
  const [red = 0, green = 0, blue = 0] = (digits.match(/../g) ?? []).map((pair) => parseInt(pair, 16))
  return red * 0.3 + green * 0.6 + blue * 0.1 > 128
}

/** Colours the phone's status bar: for what covers the screen, or without a colour for the screen itself. */
export function paintStatusBar(colour = router.currentRoute.value.meta.bcolor ?? '#fff') {
  bridge?.setStatusBar(colour, isLight(colour) ? 'dark' : 'light')
}
