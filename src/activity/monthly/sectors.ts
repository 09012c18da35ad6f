import { imageUrl } from '@/core/servers/settings'
import type { MonthlyPrize } from './api'

/** Prizes of these ranks are money, which goes to the member's bank account; all others are sent by post. */
export const isMoney = (rank: number) => rank >= 90 && rank <= 100

/** The wheel's sectors: a box of fruit and the month's prizes, each followed by a blank. */
export const sectorsOf = (prizes: MonthlyPrize[]) =>
  [{ prizeName: '水果1箱', prizeRank: 100, prizePic: imageUrl('icon/fourthPrize.jpg') }, ...prizes].flatMap(({ prizeName, prizeRank, prizePic }) => [
    { name: prizeName, picture: prizePic, blank: false, rank: prizeRank },
    { name: '未中奖', picture: imageUrl('icon/give_up.png'), blank: true, rank: 0 },
  ])

/** Where the wheel stops: on the first sector of a rank, on any of the blanks; -1 where no sector has that rank. */
export function stopFor(sectors: { rank: number }[], rank: number, random = Math.random()): number {
  const fitting = sectors.flatMap((sector, i) => (sector.rank === rank ? [i] : []))
  return fitting[rank ? 0 : Math.floor(random * fitting.length)] ?? -1
}
