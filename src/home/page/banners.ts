import { shallowReactive } from 'vue'
import { getUrlParams } from '@/core/phone/links'
import { toQuery } from '@/core/servers/http'
import { latest } from '@/core/servers/requests'
import { settings } from '@/core/servers/settings'
import { $tool } from '@/core/screens/tool'
import { fetchBanners, type Banner } from '@/account'
import { shownToday } from './shownToday'
import { track } from './track'

const exists = (address: string) => fetch(address, { method: 'HEAD' }).then((reply) => reply.ok, () => false)

/** A video stands on the page as the moving picture beside it; without one it is left out. */
async function still(banner: Banner): Promise<Banner[]> {
  if (!banner.url.includes('mp4')) return [banner]
  const url = banner.url.replace('mp4', 'gif')
  return (await exists(url)) ? [{ ...banner, url }] : []
}

/** Some name a theme zone by an address of elsewhere. */
const leadingHere = (banner: Banner): Banner =>
  banner.hrefUrl.includes('themeCenter')
    ? { ...banner, hrefUrl: `${settings.sites[0]}/themeCenter?${toQuery({ id: getUrlParams(banner.hrefUrl).id })}` }
    : banner
const fetchAt = async (position: number) => (await fetchBanners(position)).map(leadingHere)

/** The large banners, which the search bar lies upon; only where there are none, the ordinary ones below it. */
export function useBanners() {
  const last = shownToday<{ large: Banner[]; ordinary: Banner[] }>('banners')
  const banners = shallowReactive({ large: [] as Banner[], ordinary: [] as Banner[], ...last.value, settled: Boolean(last.value) })

  async function loadOrdinary() {
    banners.ordinary = await fetchAt(9)
    // a single one never turns, which is what counts as being shown
    if (banners.ordinary.length === 1) track(['顶部banner', 2, '顶部banner1', 1])
  }

  const load = latest(async () => {
    const large = await fetchAt(19).catch(() => undefined)
    if (!large) return
    banners.large = (await Promise.all(large.map(still))).flat()
    if (!large.length) await loadOrdinary()
    last.keep({ large: banners.large, ordinary: banners.ordinary })
  })

  return {
    banners,
    load: () => load().catch((error) => $tool.showFailure(error)).finally(() => (banners.settled = true)),
  }
}
