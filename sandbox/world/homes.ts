import { room, type World } from '.'
import { buyers } from './buyers'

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

/** The district that a member lives in; who hasn't said so lives where their first customer does. */
export const districtOf = (world: World, peopleId: number) => homes(world).get(peopleId)?.areaCode ?? buyers(world).of(peopleId)[0]?.regionCode ?? '330106'
