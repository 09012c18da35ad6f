import { room, type World } from '..'
import { regions, type Place } from '../regions'

export interface Freight {
  /** yuan a piece, by codes cut like those below; the first that fits counts, and elsewhere it's nothing */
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

/** The freights by name; merchants change them and add their own. */
export const freightRules = room(() => new Map<string, Freight>(Object.entries(freights)))

/** Freight for one piece; undefined where the goods isn't sent. */
export function freightTo(world: World, name: string, place: Place): number | undefined {
  const { zones, excluded } = freightRules(world).get(name)!
  const code = (place.area ?? place.city ?? place.province)?.regionCode ?? ''
  if (excluded.some((one) => code.startsWith(one))) return undefined
  return zones.find((zone) => zone.provinces.some((one) => code.startsWith(one)))?.fee ?? 0
}

/** Freight for what goes by the pallet, two hundred pieces on each: dearer where a single piece is. */
export const palletFreight = (world: World, name: string, place: Place, pieces: number) =>
  Math.ceil(pieces / 200) * (120 + 10 * Math.round(2.5 * (freightTo(world, name, place) ?? 0)))

/** Regions as the courier panel reads them: names by province and city, and "" for a whole province. */
function areasOf(world: World, codes: string[]) {
  const nameOf = (code: string) => regions(world).find(code.padEnd(6, '0'))?.regionName ?? ''
  const areas: Record<string, '' | Record<string, string>> = {}
  for (const code of codes) {
    const province = code ? nameOf(code.slice(0, 2)) : '其他地区'
    if (code.length <= 2) areas[province] = ''
    else {
      const cities = areas[province] || {}
      const city = nameOf(code.slice(0, 4))
      cities[city] = [cities[city], code.length > 4 && nameOf(code)].filter(Boolean).join()
      areas[province] = cities
    }
  }
  return areas
}

/** The same where a piece costs more: each district carries its surcharge. */
const surchargesOf = (world: World, codes: string[], fee: string | number) => Object.fromEntries(
  Object.entries(areasOf(world, codes)).map(([province, cities]) =>
    [province, Object.fromEntries(Object.entries(cities || { '': '' }).map(([city, areas]) => [city, { [areas]: fee }]))]),
)

/** The service area as the courier panel reads it. */
export function serviceScope(world: World, name: string) {
  const { zones, excluded, remarks } = freightRules(world).get(name)!
  return {
    notSendAreaDetails: areasOf(world, excluded),
    notSendRemarks: remarks,
    postageSubsidiesMap: Object.fromEntries(zones.map((zone) => [zone.title, surchargesOf(world, zone.provinces, zone.fee)])),
  }
}

/** Codes as the region picker gives them: 330000 for a province, 330100 for a city. */
export const cut = (codes: string) => codes.split(',').filter(Boolean).map((code) => code.replace(/(00){1,2}$/, ''))

/** The same for rules that aren't saved yet. */
export function scopeOfRules(world: World, unreachable: { codes: string; remarks: string }, surcharges: { codes: string; fee: string }[]) {
  return {
    notSendAreaDetails: areasOf(world, cut(unreachable.codes)),
    notSendRemarks: unreachable.remarks,
    postageSubsidiesMap: Object.fromEntries(surcharges.map(({ codes, fee }) => [`加收${fee}元/件`, surchargesOf(world, cut(codes), fee)])),
  }
}
