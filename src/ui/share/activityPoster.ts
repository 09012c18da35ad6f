import type { PosterLayer, PosterPlan } from './drawPoster'

interface ActivityPoster {
  /** the code that leads to the activity, as picture */
  code: string
  /** when the activity takes place, in words */
  period: string
  /** of the bar beside the code: its left colour and its right one */
  colors: readonly [string, string]
  call?: string
  /** what this poster is about, above the foot: 620 × 867 pixels */
  above: PosterLayer[]
  fonts?: PosterPlan['fonts']
}

/** The date of a moment with the blank behind it, as the posters' periods have it: "2025-06-18 ". */
export const posterDay = (moment: string) => moment.slice(0, 11)

/** A poster that invites to a quiz or a draw: its own picture, and the same foot on all of them. */
export const activityPoster = ({ code, period, colors: [left, right], call = '扫描二维码参于活动 ➤', above, fonts }: ActivityPoster): PosterPlan => ({
  size: [620, 1060],
  fonts,
  layers: [
    { words: '活动时间：', at: [50, 928], font: '30px Arial, sans-serif', color: '#333333' },
    { words: period, at: [50, 968], font: '26px Arial, sans-serif', color: '#666666' },
    { box: [270, 48], at: [50, 988], radius: 10, fill: [[0, left], [270, right]] },
    { words: call, at: [185, 1012], font: '20px 黑体, sans-serif', color: '#fff', centred: true },
    ...above,
    // whole: a code that the edge cuts can't be read, and a poster without one leads nobody anywhere
    { picture: code, at: [430, 877], size: [180, 180], needed: true },
  ],
})
