import type { CouponRecord } from './api'

/** The fresh rows with the coupon just taken where the member tapped it; nothing when they don't hold it. */
export function takenInPlace(rows: CouponRecord[], taken: number | string, position: number): CouponRecord[] | undefined {
  const found = rows.find(({ id, userCouponId }) => id === taken || userCouponId === taken)
  if (!found) return undefined
  const others = rows.flatMap((row, i) => [...(i === position ? [found] : []), ...(row === found ? [] : [row])])
  return position < rows.length ? others : [...others, found]
}
