import { getCurrentScope, onScopeDispose } from 'vue'

/** Notices between screens that don't know each other. */
interface Events {
  /** all messages of the list in front were marked as read */
  unreadCleared: undefined
  /** the app has returned to the foreground */
  fromApp: 1
  /** the phone has found another network: what failed or still waits is loaded again */
  connected: undefined
  /** the messenger's menu has shared the page, or the member thought better of it */
  shared: undefined
  /** the share pill of the theme zone was tapped */
  share: undefined
  /** the share pill of order import was tapped */
  shareImport: undefined
}

const handlers = new Map<keyof Events, Set<(value: never) => void>>()

export function emit<E extends keyof Events>(event: E, ...[value]: Events[E] extends undefined ? [] : [Events[E]]) {
  for (const handler of [...(handlers.get(event) ?? [])]) handler(value as never)
}

/** Listens until the calling screen ends, or until the returned function is called. */
export function listen<E extends keyof Events>(event: E, handler: (value: Events[E]) => void) {
  const all = handlers.get(event) ?? new Set()
  handlers.set(event, all.add(handler))
  const end = () => void all.delete(handler)
  if (getCurrentScope()) onScopeDispose(end)
  return end
}
