import { text, type Id } from '@/core/values/record'
import type { RecordPage } from './api'

/**
 * Reads on after a page until there is a whole page of rows that aren't shown yet, or no further one. Records change their
 * places while somebody reads them, as whoever orders moves to the top.
 */
export async function readOn<Row extends { id: Id }>(ask: (page: number) => Promise<Pick<RecordPage, 'count'> & { rows: Row[] }>, after: number, shown: Row[], size: number) {
  const known = new Set(shown.map(({ id }) => text(id)))
  const fresh: Row[] = []
  for (let read = after + 1; ; read++) {
    const { count, rows } = await ask(read)
    for (const row of rows) {
      if (!known.has(text(row.id))) fresh.push(row)
      known.add(text(row.id))
    }
    if (rows.length < size || fresh.length >= size) return { count, read, rows: fresh }
  }
}
