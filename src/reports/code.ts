import { $http } from '@/core/http'
import { text } from '@/core/record'
import { settings } from '@/core/settings'

/** The code that leads to a page of the platform's web site, as an image's source: `fetchCode('/finalReport')`. */
export async function fetchCode(path: string): Promise<string> {
  const address = settings.sites[0]!.replace(/\/$/, '') + path
  // the server reads the address as it stands
  return text((await $http.get<string>(`/api/annualBill/qrcode?url=${address}`, { plainText: true })).data)
}
