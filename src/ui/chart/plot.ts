interface Series {
  /** in the legend, which stands above several series */
  name?: string
  /** as "#rrggbb"; red for lines, green for bars unless given */
  color?: string
  /** one for each label; nothing leaves a gap */
  values: (number | null | undefined)[]
  /** what a touched row is called; bars go by their label */
  names?: string[]
}

export interface Plot {
  kind: 'line' | 'bar' | 'radar'
  /** what stands along the axis, or around a radar, there on as many lines as it has; bars show the first three characters */
  labels: string[]
  series: Series[]
  /** so many rows are in sight at once, the others come by scrolling; all unless given */
  shown?: number
  /** where the upright axis ends; the rows decide unless given */
  top?: number
  /** the upright axis has about so many steps */
  ticks?: number
  axisText?: (value: number) => string
  /** a line goes on over a gap */
  bridged?: boolean
}

/** A touched row in words: the name and the value of each series that has one. */
export const readings = ({ kind, labels, series }: Plot, index: number) =>
  series.flatMap(({ values, names, color }) => {
    const value = values[index]
    return value === null || value === undefined ? [] : [{ name: names?.[index] ?? (kind === 'bar' ? labels[index]! : ''), value, color }]
  })
