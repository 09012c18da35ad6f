/**
 * One watcher for all that follow what comes and goes in the page. While a finger scrolls, long lists take rows out and put
 * others in at every frame: what can wait until the page is at rest waits.
 */
let scrolledAt = -Infinity
addEventListener('scroll', () => (scrolledAt = performance.now()), { capture: true, passive: true })
export const isScrolling = () => performance.now() - scrolledAt < 300

const followers: ((changes: MutationRecord[]) => void)[] = []
/** Hears at once of each change; has to be quick about it. */
export const followPage = (follow: (changes: MutationRecord[]) => void) => void followers.push(follow)

const looks: (() => void)[] = []
/** Looks at the page once something new stands in it, nobody scrolls, and the phone has time. */
export const lookAtRest = (look: () => void) => void looks.push(look)

const whenIdle = (work: () => void) => ('requestIdleCallback' in window ? requestIdleCallback(work, { timeout: 2000 }) : setTimeout(work, 300))
let isDue = false
function lookOnce() {
  if (isScrolling()) return void setTimeout(whenIdle, 300, lookOnce)
  isDue = false
  for (const look of looks) look()
}
/** clocks change words, not elements */
const bringsElements = ({ addedNodes }: MutationRecord) => [...addedNodes].some((one) => one instanceof Element)

new MutationObserver((changes) => {
  for (const follow of followers) follow(changes)
  if (isDue || !changes.some(bringsElements)) return
  isDue = true
  whenIdle(lookOnce)
}).observe(document.body, { childList: true, subtree: true })
