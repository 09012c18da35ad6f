import { dice, room } from '.'
import { streets, townOf } from './homes'
import { mainDistributor, people, teamLeader } from './people'
import { goodSellers } from './people/shops'
import { regions } from './regions'

/** Somebody who buys from a member; no member of the platform. */
export interface Buyer {
  id: number
  sellerId: number
  name: string
  phone: string
  /** province, city, district and detail, written together */
  address: string
  /** of the district */
  regionCode: string
}

const surnames = [...'王李张刘陈杨赵黄周吴徐孙胡朱高林何郭马罗']
const givenNames = '桂芳 建国 秀英 伟 丽 敏 淑珍 志强 小红 玉兰 海燕 国庆 晓明 婷婷 春梅 永康 雪梅 佳怡 文杰 美玲'.split(' ')
const estates = '阳光花园 锦绣苑 翠湖小区 和谐家园 金桂苑 御景湾 东方名城 书香门第'.split(' ')
/** of the main distributor's and their shopkeepers' customers; the others' live in the seller's town */
const around = '330110 330106 330105 330282 330402 320506 320102 320213 310115 310104'.split(' ')
const farther = '110105 370202 340104 350203 420106 430104 440106 440305 510107 610113 210102 620102'.split(' ')

/** One of the main distributor's buyers has a number that is easily remembered; there is an order in every state for it. */
const known = { id: 228, phone: '13800000001' }
/** Ranges of mobile numbers that nobody has been given so far: whoever dials one reaches no stranger. */
const notGivenOut = [161, 163, 168, 169, 179, 194]

const sizes: Record<number, number> = { [mainDistributor]: 40, [teamLeader]: 45 }
/** How many come to a good seller's shop, beside the usual few: the last of their buyers. */
export const shopBuyers = (sellerId: number) => (goodSellers.includes(sellerId) ? 30 : 0)

/** The customers that each member has had for long, always the same ones. Their activity follows from the orders. */
export const buyers = room((world) => {
  const phones = new Set([known.phone])
  /** what nobody has yet; else the next one */
  function free<T>(taken: Set<T>, wanted: T, next: (one: T) => T): T {
    while (taken.has(wanted)) wanted = next(wanted)
    taken.add(wanted)
    return wanted
  }

  function draw(sellerId: number): Buyer[] {
    const { int, pick } = dice(sellerId)
    const names = new Set<string>()
    const near = people(world).upwards(sellerId).some((one) => one.peopleId === mainDistributor) ? around : townOf(world, sellerId)
    return Array.from({ length: (sizes[sellerId] ?? int(5, 12)) + shopBuyers(sellerId) }, (_, i) => {
      const regionCode = pick(int(0, 3) ? near : farther)
      const { province, city, area } = regions(world).pathTo(regionCode)
      const places = [province, city, area].map((one) => one?.regionName ?? '')
      const detail = `${pick(streets)}${int(1, 399)}号${pick(estates)}${int(1, 28)}幢${int(1, 18)}0${int(1, 4)}室`
      const id = (sellerId % 1e7) * 100 + i
      const name = free(names, pick(surnames) + pick(givenNames), (one) => one[0]! + givenNames[(givenNames.indexOf(one.slice(1)) + 1) % givenNames.length]!)
      const phone = `${pick(notGivenOut)}${int(10000000, 99999999)}`
      return {
        id,
        sellerId,
        name,
        phone: id === known.id ? known.phone : free(phones, phone, (one) => String(Number(one) + 1)),
        address: [...new Set(places)].join('') + detail,
        regionCode,
      }
    })
  }

  // all at once, so that no two have one phone, whoever is asked for first
  const drawn = new Map(people(world).all().filter(({ peopleId }) => !people(world).isNewcomer(peopleId)).map(({ peopleId }) => [peopleId, draw(peopleId)]))
  const byPhone = new Map([...drawn.values()].flat().map((one) => [one.phone, one]))
  return {
    of: (sellerId: number): Buyer[] => drawn.get(sellerId) ?? [],
    byPhone: (phone: string) => byPhone.get(phone),
  }
})
