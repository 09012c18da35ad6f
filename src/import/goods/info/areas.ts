import type { Id } from '@/core/values/record'

/**
 * Areas by name: province, then cities, then districts, each level's names joined by ","; empty for all of a province.
 * Where a piece costs more, a district carries its surcharge.
 */
export type AreaMap = Record<string, '' | null | Record<string, string | null | Record<string, Id>>>

/** One line of a table of areas; a province or city over several lines stands in the first, with the number of its lines. */
export interface AreaRow {
  province?: { name: string; lines: number }
  city?: { name: string; lines: number }
  areas: string
  fee?: Id
}

const wholeProvince: Record<string, string | null | Record<string, Id>> = { '': '' }
const list = (names: string) => names.replaceAll(',', '、')

export function areaRows(map: AreaMap): AreaRow[] {
  return Object.entries(map).flatMap(([province, cities]) => {
    const rows = Object.entries(cities || wholeProvince).flatMap(([city, areas]) => {
      const parts: [areas: string, fee?: Id][] = typeof areas === 'string' || !areas ? [[areas ?? '']] : Object.entries(areas)
      return parts.map(([names, fee], i): AreaRow =>
        ({ areas: list(names), fee, ...(i === 0 && { city: { name: list(city), lines: parts.length } }) }))
    })
    return rows.map((row, i) => (i === 0 ? { ...row, province: { name: province, lines: rows.length } } : row))
  })
}
