import { prizeKinds, type ActivityPrize } from '../api'

/** How long wheel and grid run before the result shows. */
export const runTime = 6000

/** The angle at which a sector's middle stands under the pointer at the top. */
const stopAngle = (index: number, sectors: number) => 360 - (360 / sectors) * (index + 0.5)

/** Where a disc turns to from its angle: always the same place for a sector, after five to seven turns. */
export const turnTo = (angle: number, index: number, sectors: number) => angle + 2160 + stopAngle(index, sectors) - (angle % 360)

/** Column and row of a grid's prize, clockwise from the top middle; whatever is too many shares the last cell. */
export const cellOf = (index: number) => ([[1, 0], [2, 0], [2, 1], [2, 2], [1, 2], [0, 2], [0, 1], [0, 0]] as const)[Math.min(index, 7)]!

/** The sector of what was drawn. The server may name a prize that isn't among those shown: then one of its kind. */
export function sectorOf(prizes: ActivityPrize[], drawn: Pick<ActivityPrize, 'prizeName' | 'prizeType'>): number {
  const last = (fits: (prize: ActivityPrize) => boolean) => prizes.map(fits).lastIndexOf(true)
  const ofKind = last((prize) => prize.prizeType === drawn.prizeType)
  const named = drawn.prizeType === prizeKinds.none ? -1 : last((prize) => prize.prizeName === drawn.prizeName)
  return Math.max(0, named < 0 ? ofKind : named)
}

/** A winner's name as others may see it: "小林***超市" */
export function maskNickname(name: string) {
  const letters = [...name]
  return letters.length > 4 ? `${letters.slice(0, 2).join('')}***${letters.slice(-2).join('')}` : name
}
