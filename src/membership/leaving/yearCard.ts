import type { YearCard } from './api'

/** pieces that make a regular shopkeeper, under the older rule */
export const target = 15

/** Places and widths in percent of the bar. */
interface Course {
  filled: number
  /** what is said above the bar */
  said: string
  at: number
  width: number
  /** where the pieces stand below the bar; none at its ends */
  countAt?: number
}

/** How far an intern has come with their pieces. */
export function courseOf({ goodsPieces, remainingPieces, remainingDays }: Pick<YearCard, 'goodsPieces' | 'remainingPieces' | 'remainingDays'>): Course {
  const percent = (goodsPieces / target) * 100
  const bar = {
    filled: Math.min(100, percent),
    // the last ones make room for the target at the right end
    countAt: goodsPieces > 0 && goodsPieces < target ? percent - (goodsPieces <= 12 ? 3 : goodsPieces === 13 ? 6 : 10) : undefined,
  }
  if (remainingPieces <= 0) return { ...bar, said: `已达标${target}件，可成为正式掌柜`, at: 23.24, width: 53.52 }
  const at = percent <= 18 ? 0 : percent < 82 ? percent - 19 : 64.5
  return { ...bar, said: remainingDays > 0 ? `再下单${remainingPieces}件，可成为正式掌柜` : '未满足免费续期条件', at, width: 35.5 }
}
