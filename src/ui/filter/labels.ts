/**
 * A status with its count. Once one of its group is chosen, another that finds nothing stands without a number, and a
 * long name makes room for a long number.
 */
export function statusLabel(name: string, count: number, { chosen, any, long = false }: { chosen: boolean; any: boolean; long?: boolean }) {
  if (any && !chosen && !count) return name
  return `${any && count >= 100 && long ? `${name.slice(0, 3)}...` : name}(${count})`
}
