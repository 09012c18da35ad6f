type Amount = number | string

export interface TariffRegion {
  logisticsSpecialRegion: string
  /** bands of pieces with the price of each piece; the same for all regions */
  logisticsTemplateCosts: { begPieces: Amount; endPieces: Amount; perCost: Amount }[]
}

const isRegion = (one: Partial<TariffRegion> | null) => Array.isArray(one?.logisticsTemplateCosts)

/** The table that a link carries as JSON; nothing where it is broken. */
export function readTariff(item = ''): TariffRegion[] {
  try {
    const list: unknown = JSON.parse(item)
    return Array.isArray(list) ? list.filter(isRegion) : []
  } catch {
    return []
  }
}

export const bandTitles = ([first]: TariffRegion[]) =>
  (first?.logisticsTemplateCosts ?? []).map(({ begPieces, endPieces }, i, bands) =>
    i === bands.length - 1 ? `${Number(begPieces) - 1}件以上` : `${begPieces}件~${endPieces}件`)
