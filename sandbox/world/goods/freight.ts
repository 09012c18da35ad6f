import type { World } from '..'
import { regions, type Place } from '../regions'

interface Freight {
  /** yuan a piece, by the first two digits of the province; elsewhere nothing */
  zones: { title: string; fee: number; provinces: string[] }[]
  /** province, city or district codes, cut where they end in zeros */
  excluded: string[]
  remarks: string
}

const overseas = ['71', '81', '82']
const farWest = ['54', '65']

export const freights = {
  free: { zones: [], excluded: overseas, remarks: '港澳台暂不发货' },
  cold: {
    zones: [
      { title: '加收8元/件', fee: 8, provinces: ['15', '62', '63', '64'] },
      { title: '加收3元/件', fee: 3, provinces: ['21', '22', '23', '45', '46', '52', '53'] },
    ],
    excluded: [...overseas, ...farWest, '330921', '330922'],
    remarks: '海岛不通冷链，请勿下单\r\n乡镇以快递能送达为准',
  },
  heavy: {
    zones: [
      { title: '加收2.45元/件', fee: 2.45, provinces: ['32', '33', '34', '35', '36'] },
      { title: '加收6元/件', fee: 6, provinces: ['44', '45', '50', '51', '52', '53'] },
    ],
    excluded: [...overseas, ...farWest, '46'],
    remarks: '超重商品，偏远地区不发',
  },
} satisfies Record<string, Freight>

export type FreightName = keyof typeof freights

/** Freight for one piece; undefined where the goods isn't sent. */
export function freightTo(name: FreightName, place: Place): number | undefined {
  const { zones, excluded }: Freight = freights[name]
  const code = (place.area ?? place.city ?? place.province)?.regionCode ?? ''
  if (excluded.some((one) => code.startsWith(one))) return undefined
  return zones.find((zone) => zone.provinces.includes(code.slice(0, 2)))?.fee ?? 0
}

/** The service area as the courier panel reads it: names, and "" for a whole province. */
export function serviceScope(world: World, name: FreightName) {
  const { zones, excluded, remarks }: Freight = freights[name]
  const nameOf = (code: string) => regions(world).find(code.padEnd(6, '0'))?.regionName ?? ''
  const notSendAreaDetails: Record<string, '' | Record<string, string>> = {}
  for (const code of excluded) {
    const province = nameOf(code.slice(0, 2))
    if (code.length === 2) notSendAreaDetails[province] = ''
    else {
      const cities = notSendAreaDetails[province] || {}
      const city = nameOf(code.slice(0, 4))
      cities[city] = [cities[city], nameOf(code)].filter(Boolean).join()
      notSendAreaDetails[province] = cities
    }
  }
  const postageSubsidiesMap = Object.fromEntries(
    zones.map((zone) => [zone.title, Object.fromEntries(zone.provinces.map((code) => [nameOf(code), '']))]),
  )
  return { notSendAreaDetails, notSendRemarks: remarks, postageSubsidiesMap }
}
