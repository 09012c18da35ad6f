import { getCurrentScope, onScopeDispose } from 'vue'

/** Notices between screens that don't know each other. */
type Event =
  /** all messages of the list in front were marked as read */
  | 'unreadCleared'
  /** the app has returned to the foreground */
  | 'fromApp'
  /** the phone has found another network: what failed or still waits is loaded again */
  | 'connected'
  /** the messenger's menu has shared the page, or the member thought better of it */
  | 'shared'
  /** the share pill of the theme zone was tapped */
  | 'share'
  /** the share pill of order import was tapped */
  | 'shareImport'

const handlers = new Map<Event, Set<() => void>>()

export function emit(event: Event) {
  for (const handler of [...(handlers.get(event) ?? [])]) handler()
}

/** Listens until the calling screen ends, or until the returned function is called. */
export function listen(event: Event, handler: () => void) {
  const all = handlers.get(event) ?? new Set()
  handlers.set(event, all.add(handler))
  const end = () => void all.delete(handler)
  if (getCurrentScope()) onScopeDispose(end)
  return end
}
