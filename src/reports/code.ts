import { getLinkCode } from '@/ui/share/api'

/** a poster waits no longer for its code */
const patience = 5000

/**
 * The code of a `siteLink` for all of a report's posters, which can do without: "". The first call asks for it, so call it
 * early; where no answer came, the next poster asks again.
 */
export function useCode(link: () => string) {
  let asked: Promise<string> | undefined
  return () => {
    asked ??= getLinkCode(link()).then((code) => {
      if (!code) asked = undefined
      return code
    })
    return Promise.race([asked, new Promise<string>((resolve) => setTimeout(resolve, patience, ''))])
  }
}
