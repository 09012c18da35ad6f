import { room } from '.'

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
