/** More rows than this can't be added; a person may have had more. */
export const mostLabels = 4

/** The rows with another tag, which takes the place of a single empty row. */
export const withLabel = (rows: string[], label: string) => (rows.length === 1 && !rows[0] ? [label] : [...rows, label])

/** What is saved: empty rows say nothing. */
export const filledLabels = (rows: string[]) => rows.filter((row) => row.trim())

export const hasRepeated = (rows: string[]) => new Set(filledLabels(rows)).size < filledLabels(rows).length
