import { room, type World } from '.'
import { mainDistributor, people, teamLeader } from './people'
import { regions } from './regions'

/** Where members live, by member; apart from where they want things sent. */
export const homes = room(() => new Map<number, {
  province: string
  city: string
  area: string
  provinceCode: string
  cityCode: string
  areaCode: string
  address: string
}>([[10000015, {
  province: '江苏省', city: '苏州市', area: '姑苏区', provinceCode: '320000', cityCode: '320500', areaCode: '320508', address: '平江路66号',
}], [10000011, {
  province: '浙江省', city: '杭州市', area: '拱墅区', provinceCode: '330000', cityCode: '330100', areaCode: '330105', address: '莫干山路118号3幢502室',
}], [10000038, {
  province: '浙江省', city: '杭州市', area: '滨江区', provinceCode: '330000', cityCode: '330100', areaCode: '330108', address: '江南大道288号',
}]]))

/** Distributors' towns by their districts; their shopkeepers live there, too. */
const towns: Partial<Record<number, string[]>> = {
  [mainDistributor]: ['330105', '330110', '330113', '330106', '330203', '330110'], 10000008: ['320508', '320505', '320506'], [teamLeader]: ['340103', '340104', '340111'],
  10000301: ['370202', '370203', '370212'], 10000302: ['510104', '510107', '510112'], 10000303: ['440103', '440104', '440106'],
  10000305: ['120101', '120104', '120105'], 10000306: ['610103', '610104', '610113'], 10000307: ['420102', '420106', '420111'],
  10000308: ['430102', '430104', '430111'], 10000309: ['350203', '350206', '350211'], 10000310: ['530102', '530103', '530111'],
}
export const streets = '人民路 解放路 中山路 建设路 文一路 和平街 新华路 学院路 滨河路 朝阳街'.split(' ')

/** The districts of the town in which a member has their shop. */
export const townOf = (world: World, peopleId: number) =>
  people(world).upwards(peopleId).map((one) => towns[one.peopleId]).find(Boolean) ?? towns[mainDistributor]!

/** The district that a member lives in; many a shop was named after its own, and stays there under another name. */
export function districtOf(world: World, peopleId: number): string {
  const { openedAs, receiving } = people(world).get(peopleId)
  const town = townOf(world, peopleId)
  const around = regions(world).pathTo(town[0]!).province!.children.flatMap((city) => city.children)
  const named = around.find(({ regionName }) => regionName.length > 2 && openedAs.includes(regionName.slice(0, -1)))
  return homes(world).get(peopleId)?.areaCode ?? receiving?.areaCode ?? named?.regionCode ?? town[peopleId % town.length]!
}
/** Its names, the city's code, and the street. */
export function homeOf(world: World, peopleId: number) {
  const { province, city, area } = regions(world).pathTo(districtOf(world, peopleId))
  const address = homes(world).get(peopleId)?.address ?? `${streets[peopleId % streets.length]}${1 + ((peopleId * 7) % 190)}号`
  return { province: province!.regionName, city: city!.regionName, area: area?.regionName ?? '', cityCode: city!.regionCode, address }
}
