interface Way {
  /** steps until somebody has joined */
  steps: number
  picture: string
  stepsPicture: string
  /** of its card */
  stepsWidth: string
  /** what its posters promise */
  tag: string
}
const widths: Partial<Record<number, string>> = { 24: '93%', 10: '96%', 13: '88.7%' }
const way = (steps: number, picture: number, stepsPicture: number, tag: string): Way => ({
  steps, picture: `newIcon/joinUs_icon${picture}.png`, stepsPicture: `newIcon/joinUs_icon${stepsPicture}.png`, stepsWidth: widths[stepsPicture]!, tag,
})

/** The ways in that posters are made for. */
export const ways: Partial<Record<string, Way>> = {
  10: way(4, 37, 24, '掌柜入驻长期有效'),
  8: way(5, 9, 10, '掌柜入驻实习期3个月'),
  1: way(4, 11, 24, '338入驻长期有效'),
  5: way(3, 12, 13, '残疾人入驻长期有效'),
  4: way(3, 19, 13, '专属通道长期有效'),
}
