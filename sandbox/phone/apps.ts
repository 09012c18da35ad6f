import { overlay } from './dialogs'
import { send } from './events'
import { button, make } from './glass'

let back: (() => void) | undefined

/** Another app takes the screen. The member returns by its button or the back key; the app hears of it as on a phone. */
export function leaveTo(title: string, text = '', ...content: HTMLElement[]) {
  back?.()
  const screen = make('section', 'other', make('h1', '', title), make('p', '', text), ...content)
  if (!content.length) screen.append(button('返回 Velmora', () => comeBack()))
  back = overlay(screen, () => {
    back = undefined
    send('resume', undefined)
  })
}

/** The phone's home screen, with the app's icon on it. */
export function goHome() {
  const icon = button('Velmora', () => comeBack(), 'icon')
  icon.prepend(make('i', '', 'V'))
  leaveTo('', '', icon)
}

export function comeBack() {
  back?.()
}

export const isAway = () => Boolean(back)
