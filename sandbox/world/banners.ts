import type { BannerReply } from '../../src/account/banners/api'
import { room } from '.'
import { dayOf } from './calendar'
import { toMidsummerBox } from './messages/offers'
import { picture } from './pictures'

interface Placed extends BannerReply {
  /** where it is shown: 11 rankings; 14 and 17 school (row, pop-up); 28 invitations; 3 and 12 personal centre (row, pop-up); 9, 19 and 10 home page (row, large ones, pop-up) */
  showPosition: number
  /** its last day */
  until?: string
  /** it leads to what applicants can't open yet */
  forMembers?: true
}

/** What the platform's staff puts on members' screens. */
export const banners = room((world) => {
  const all: Placed[] = []
  const add = (showPosition: number, bannerName: string, address: string, jumpAddressUrl: string, more: Partial<Placed> = {}) =>
    void all.push({ id: all.length + 1, showPosition, bannerName, bannerFileUrl: picture(address), jumpAddressUrl, closePopup: 0, popUpFrequency: 0, ...more })
  const site = 'https://m.velmora.example'

  const toZone = `${site}/themeCenter?id=1`
  for (const [fruit, title, line, large, row] of [
    ['樱桃', '樱桃正当季', '今早现摘，中午发车', toZone, 'pages/index/index'], ['甜瓜+西瓜', '吃瓜不用挑', '单果8斤以上', toZone, toZone], ['葡萄', '葡萄上新', '颗颗带霜，冷链直达', 'pages/zone/zone?id=5'],
  ] as const) {
    if (row) add(3, title, `banner-361x84/${fruit}/${title}/${line}.png`, row)
    add(9, title, `banner/${fruit}/${title}/${line}.png`, large)
  }
  add(11, '水蜜桃PK榜', 'banner/水蜜桃/水蜜桃PK榜/看看谁卖得最多.png', `${site}/myStars`)
  add(14, '新掌柜第一课', 'banner-355x130/课本/新掌柜第一课/从下第一单开始.png', `${site}/courseView?id=101`)
  add(28, '掌柜招募季', 'banner-361x84/水蜜桃/掌柜招募季/带一位新掌柜，一起卖好果.png', `${site}/myBusinRecruit?presetEntryType=8`)
  add(14, '当季水果课', 'banner-355x130/水蜜桃/当季水果课/产地、口感、保存.png', `${site}/courseList?id=4`)
  add(17, '夏季开学季', 'poster-600x700/水蜜桃/夏季开学季/学完第一课得5积分.png', `${site}/courseView?id=101`, { popUpFrequency: 1 })
  add(12, '夏至礼盒', 'poster-600x700/水蜜桃/夏至礼盒/6月20日截止预订.png', toMidsummerBox, { closePopup: 0, popUpFrequency: 1, until: '2025-06-20' })
  add(10, '618鲜果节', 'poster-600x700/樱桃/618鲜果节/满500减30.png', `${site}/discountCoupon`, { closePopup: 0, popUpFrequency: 2, until: '2025-06-20' })

  add(3, 'rozi', 'banner-361x84/礼盒+番茄/我的rozi小店/邀请好友，满388元送会员.png', '', { forMembers: true })

  return {
    add,
    at(showPosition: number, isMember = true) {
      const today = dayOf(world.now())
      const isDue = ({ until = today }: Placed) => today <= until
      return all.filter((one) => one.showPosition === showPosition && isDue(one) && (isMember || !one.forMembers))
    },
  }
})
