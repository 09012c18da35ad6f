/**
 * A part of the app that is loaded when it is first needed: `const sheet = await loadPart(import('./sheet'))`. The page's
 * loader asks for a lost file until it arrives, which without a network is never. A member who has tapped waits so many
 * milliseconds; then there is nothing, which the caller has to tell, and the next tap finds what has arrived meanwhile.
 */
export function loadPart<T>(part: Promise<T>, ms = 5000): Promise<T | undefined> {
  return new Promise((resolve) => {
    const timer = setTimeout(resolve, ms, undefined)
    const end = (found?: T) => {
      clearTimeout(timer)
      resolve(found)
    }
    part.then(end, (error) => {
      console.error(error)
      end()
    })
  })
}
