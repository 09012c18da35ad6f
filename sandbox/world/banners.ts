import type { BannerReply } from '../../src/account/banners/api'
import { room } from '.'
import { dayOf } from './calendar'
import { fruitOf } from './goods/seasons'
import { toMidsummerBox } from './messages/offers'
import { picture } from './pictures'
import { rankings } from './rankings'
import { won } from './velstar'

interface Placed extends BannerReply {
  /** where it is shown: 11 rankings; 14 and 17 school (row, pop-up); 28 invitations; 3 and 12 personal centre (row, pop-up); 9, 19 and 10 home page (row, large ones, pop-up) */
  showPosition: number
  /** its last day */
  until?: string
  /** it leads to what applicants can't open yet */
  forMembers?: true
  /** of its season; all year without them */
  months?: number[]
}

/** What the platform's staff puts on members' screens. */
export const banners = room((world) => {
  const all: Placed[] = []
  const add = (showPosition: number, bannerName: string, address: string, jumpAddressUrl: string, more: Partial<Placed> = {}) =>
    void all.push({ id: all.length + 1, showPosition, bannerName, bannerFileUrl: picture(address), jumpAddressUrl, closePopup: 0, popUpFrequency: 0, ...more })
  const site = 'https://m.velmora.example'

  // what is harvested now; each month has two or three
  const toZone = (id: number) => `${site}/themeCenter?id=${id}`
  const seasons: [months: number[], fruit: string, title: string, line: string, large: string, row?: string][] = [
    [[5, 6], '樱桃', '樱桃正当季', '今早现摘，中午发车', toZone(1), 'pages/index/index'],
    [[7, 8], '水蜜桃', '水蜜桃正当季', '皮薄汁多，冷链直达', toZone(1), 'pages/index/index'],
    [[5, 6, 7, 8], '甜瓜+西瓜', '吃瓜不用挑', '单果8斤以上', toZone(1), toZone(1)],
    [[6, 7], '葡萄', '葡萄上新', '颗颗带霜，冷链直达', 'pages/zone/zone?id=5'],
    [[8, 9, 10], '葡萄', '葡萄正当季', '颗颗带霜，冷链直达', 'pages/zone/zone?id=5'],
    [[9, 10, 11, 12, 1, 2, 3, 4], '苹果', '苹果脆甜', '产地冷库，现选现发', toZone(1), toZone(1)],
    [[9, 10], '梨', '秋月梨到了', '皮薄肉细，一咬就化', toZone(1), 'pages/index/index'],
    [[11, 12, 1, 2, 3, 4], '橙', '橙子正当季', '树上熟透，皮薄多汁', toZone(1), 'pages/index/index'],
  ]
  for (const [months, fruit, title, line, large, row] of seasons) {
    if (row) add(3, title, `banner-361x84/${fruit}/${title}/${line}.png`, row, { months })
    add(9, title, `banner/${fruit}/${title}/${line}.png`, large, { months })
  }
  for (let month = 1; month <= 12; month++) {
    const contest = rankings(world).contestIn(`${dayOf(world.now()).slice(0, 4)}-${String(month).padStart(2, '0')}`)
    if (contest) add(11, `${month}月${contest.fruit}PK榜`, `banner/${contest.fruit}/${month}月${contest.fruit}PK榜/个人第一名得${won[0]}个Velstar.png`, `${site}/myStars`, { months: [month] })
  }
  add(14, '新掌柜第一课', 'banner-355x130/课本/新掌柜第一课/从下第一单开始.png', `${site}/courseView?id=101`)
  // drawn with what is harvested
  const year = Array.from({ length: 12 }, (_, i) => i + 1)
  const harvested = (month: number) => fruitOf(`2025-${String(month).padStart(2, '0')}`)
  for (const fruit of new Set(year.map(harvested))) {
    const months = year.filter((month) => harvested(month) === fruit)
    add(28, '掌柜招募季', `banner-361x84/${fruit}/掌柜招募季/带一位新掌柜，一起卖好果.png`, `${site}/myBusinRecruit?presetEntryType=8`, { months })
    add(14, '当季水果课', `banner-355x130/${fruit}/当季水果课/产地、口感、保存.png`, `${site}/courseList?id=4`, { months })
  }
  const terms: [months: number[], season: string, fruit: string][] = [[[6, 7, 8], '夏季', '水蜜桃'], [[9, 10, 11], '秋季', '梨'], [[12, 1, 2], '冬季', '橙'], [[3, 4, 5], '春季', '草莓']]
  for (const [months, season, fruit] of terms)
    add(17, `${season}开学季`, `poster-600x700/${fruit}/${season}开学季/学完第一课得5积分.png`, `${site}/courseView?id=101`, { popUpFrequency: 1, months })
  add(12, '夏至礼盒', 'poster-600x700/水蜜桃/夏至礼盒/6月20日截止预订.png', toMidsummerBox, { closePopup: 0, popUpFrequency: 1, until: '2025-06-20' })
  add(10, '618鲜果节', 'poster-600x700/樱桃/618鲜果节/满500减30.png', `${site}/discountCoupon`, { closePopup: 0, popUpFrequency: 2, until: '2025-06-20' })

  add(3, 'rozi', 'banner-361x84/礼盒+番茄/我的rozi小店/邀请好友，满388元送会员.png', '', { forMembers: true })

  return {
    add,
    at(showPosition: number, isMember = true) {
      const today = dayOf(world.now())
      const isDue = ({ until = today, months }: Placed) => today <= until && (!months || months.includes(Number(today.slice(5, 7))))
      return all.filter((one) => one.showPosition === showPosition && isDue(one) && (isMember || !one.forMembers))
    },
  }
})
