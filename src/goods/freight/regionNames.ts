export const splitNames = (names?: string | null) => (names ?? '').split(',').filter(Boolean)

/** A choice of regions in a few words: up to three by name. */
export function regionSummary(names: string): string {
  const all = splitNames(names)
  return all.length > 3 ? `${all.slice(0, 2).join()}等 ${all.length} 个地区` : names
}

/** The same for whole paths, "浙江省杭州市余杭区", of which only the beginning fits. */
export function pathSummary(paths: string): string {
  const [first = '', ...others] = splitNames(paths)
  const short = first.length > 10 ? `${first.slice(0, 10)}...` : first
  return others.length ? `${short}等 ${others.length + 1} 个地区` : short
}
