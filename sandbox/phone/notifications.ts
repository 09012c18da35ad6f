import type { PushMessage } from '../../src/core/phone/bridge'
import { comeBack, isAway } from './apps'
import { send } from './events'
import { button, make, show } from './glass'
import { device, isShell, note } from './state'

/** A notification at the top of the screen; a tap opens the app at what it points to. */
export function notify(message: PushMessage) {
  note('notified', message)
  const notice = button('', () => tap(message, notice), 'notice')
  notice.append(make('small', '', 'Velmora · 现在'), make('b', '', message.title), make('p', '', message.content))
  show(notice)
  setTimeout(() => notice.remove(), 8000)
}

function tap(message: PushMessage, notice: HTMLElement) {
  notice.remove()
  comeBack()
  send('pushClick', message)
}

/** A push arrives: the running app is asked what to do with it, otherwise the phone shows it. */
export function push(message: PushMessage) {
  if (!isShell) throw new Error(`no pushes on device "${device}"`)
  if (isAway()) notify(message)
  else send('pushReceive', message)
}
