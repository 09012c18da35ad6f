/**
 * How far a value is among ascending points, counted in points: 0 at the first, 1.5 halfway from the second to the third.
 * Below the first it is between -1 and 0, counted from nothing.
 */
export function stepsOf(value: number, points: number[]): number {
  const [first = 0] = points
  if (value < first) return value / first - 1
  const last = points.length - 1
  const at = points.map((point) => point <= value).lastIndexOf(true)
  if (at < 0 || at === last) return last
  return at + (value - points[at]!) / (points[at + 1]! - points[at]!)
}
