import type { Id } from '@/core/values/record'

/** Somebody or something that a list can be narrowed down to; without a name it goes by its number. */
export const choiceOf = (value: Id, name: string, count: number) => ({ value, name, label: name || `ID ${value}`, count })

/**
 * A status with its count. Once one of its group is chosen, another that finds nothing stands without a number, and a
 * long name makes room for a long number.
 */
export function statusLabel(name: string, count: number, { chosen, any, long = false }: { chosen: boolean; any: boolean; long?: boolean }) {
  if (any && !chosen && !count) return name
  return `${any && count >= 100 && long ? `${name.slice(0, 3)}...` : name}(${count})`
}
