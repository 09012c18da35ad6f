import { $http } from '@/core/http'
import { text } from '@/core/record'
import { settings } from '@/core/settings'

/** The code that leads to a page of the platform's web site, as an image's source. */
async function fetchCode(path: string): Promise<string> {
  const address = settings.sites[0]!.replace(/\/$/, '') + path
  // the server reads the address as it stands
  return text((await $http.get<string>(`/api/annualBill/qrcode?url=${address}`, { plainText: true })).data)
}

/** a poster waits no longer for its code */
const patience = 5000

/**
 * The code of a page for its posters, which can do without: "". The first call asks for it, so call it early; where no
 * answer came, the next poster asks again.
 */
export function useCode(path: () => string) {
  let asked: Promise<string> | undefined
  return () => {
    asked ??= fetchCode(path()).catch((error) => {
      console.warn('code', error)
      asked = undefined
      return ''
    })
    return Promise.race([asked, new Promise<string>((resolve) => setTimeout(resolve, patience, ''))])
  }
}
