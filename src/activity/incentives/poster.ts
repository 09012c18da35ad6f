import { getLinkCode } from '@/ui/share/api'
import { shapeOf, type PosterPlan } from '@/ui/share/drawPoster'

/** An incentive's own picture, as high as it is, with the code at its foot. */
export async function incentivePoster(picture: string, link: string): Promise<PosterPlan> {
  const [code, shape] = await Promise.all([getLinkCode(link), shapeOf(picture)])
  const [width, height] = [750, Math.round(750 * shape)]
  return {
    size: [width, height],
    layers: [
      { picture, at: [0, 0], size: [width, height], needed: true },
      { picture: code, at: [(width - 140) / 2, height - 210], size: [140, 140], needed: true },
      // white words are read on any picture
      { box: [264, 36], at: [(width - 264) / 2, height - 58], radius: 18, fill: 'rgba(0, 0, 0, .5)' },
      { words: '扫描二维码参加活动', at: [width / 2, height - 40], font: '24px sans-serif', color: '#fff', centred: true },
    ],
  }
}
