import type { BannerReply } from '../../src/account/banners/api'
import { room } from '.'
import { dayOf } from './calendar'
import { picture } from './pictures'

interface Placed extends BannerReply {
  /** where it is shown: 11 rankings; 14 and 17 school (row, pop-up); 28 invitations; 3 and 12 personal centre (row, pop-up); 9, 19 and 10 home page (row, large ones, pop-up) */
  showPosition: number
  /** its last day */
  until?: string
}

/** What the platform's staff puts on members' screens. */
export const banners = room((world) => {
  const all: Placed[] = []
  const add = (showPosition: number, bannerName: string, address: string, jumpAddressUrl: string, more: Partial<Placed> = {}) =>
    void all.push({ id: all.length + 1, showPosition, bannerName, bannerFileUrl: picture(address), jumpAddressUrl, closePopup: 0, popUpFrequency: 0, ...more })
  const site = 'https://m.velmora.example'

  add(3, '吃瓜不用挑', 'banner-361x84/甜瓜+西瓜/吃瓜不用挑/单果8斤以上.png', `${site}/themeCenter?id=1`)
  add(3, '樱桃正当季', 'banner-361x84/樱桃/樱桃正当季/今早现摘，中午发车.png', 'pages/index/index')
  add(9, '樱桃正当季', 'banner/樱桃/樱桃正当季/今早现摘，中午发车.png', `${site}/themeCenter?id=1`)
  add(9, '吃瓜不用挑', 'banner/甜瓜+西瓜/吃瓜不用挑/单果8斤以上.png', `${site}/themeCenter?id=3`)
  add(9, '葡萄上新', 'banner/葡萄/葡萄上新/颗颗带霜，冷链直达.png', 'pages/zone/zone?id=5')
  add(28, '掌柜招募季', 'banner-361x84/水蜜桃/掌柜招募季/带一位新掌柜，一起卖好果.png', `${site}/myBusinRecruit?presetEntryType=8`)
  add(11, '销量冲榜季', 'banner/樱桃/销量冲榜季/前三名各得樱桃一箱.png', 'pages/zone/zone?id=5')
  add(14, '新掌柜训练营', 'banner-355x130/课本/新掌柜训练营/七天学会卖好果.png', `${site}/courseView?id=101`)
  add(14, '当季水果课', 'banner-355x130/水蜜桃/当季水果课/产地、口感、保存一次讲清.png', `${site}/courseList?id=4`)
  add(17, '夏季开学季', 'poster-600x700/水蜜桃/夏季开学季/学完第一课得5积分.png', `${site}/courseView?id=101`, { popUpFrequency: 1 })
  add(12, '夏至礼盒', 'poster-600x700/水蜜桃/夏至礼盒/6月20日截止预订.png', `${site}/announcement`, { closePopup: 0, popUpFrequency: 1, until: '2025-06-20' })
  add(10, '618鲜果节', 'poster-600x700/樱桃/618鲜果节/满500减30.png', `${site}/discountCoupon`, { closePopup: 0, popUpFrequency: 2, until: '2025-06-20' })

  add(3, 'rozi', 'banner-361x84/礼盒+番茄/我的rozi小店/邀请好友，满388元送会员.png', '')

  return {
    add,
    at: (showPosition: number) => all.filter((one) => one.showPosition === showPosition && !(one.until && dayOf(world.now()) > one.until)),
  }
})
