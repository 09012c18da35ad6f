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
}>())

/** The district that a member lives in; who hasn't said so lives where their first customer does. */
export const districtOf = (world: World, peopleId: number) => homes(world).get(peopleId)?.areaCode ?? buyers(world).of(peopleId)[0]!.regionCode
