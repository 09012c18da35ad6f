import type { Drawing } from '.'
import { badge, cover, quietMorning } from './report2023'

// The pictures of the year-end summary. Their words leave gaps, in which the app writes the member's figures.

type Words = [text: string, x: number, y: number, anchor?: 'end' | 'middle']

const ink = '#6f3200'
/** Words at their places in pixels, on nothing. */
const words = (width: number, height: number, lines: Words[], { size = 14, fill = ink, weight = 500 } = {}): Drawing => ({
  height: (100 * height) / width,
  width: 3 * width,
  body: `<g transform="scale(${100 / width})" fill="${fill}" font-size="${size}" font-weight="${weight}" font-family="PingFang SC, Noto Sans CJK SC, sans-serif">
    ${lines.map(([text, x, y, anchor = 'start']) => `<text x="${x}" y="${y}" text-anchor="${anchor}" dominant-baseline="central">${text}</text>`).join('')}</g>`,
})
const centred = (width: number, height: number, ...lines: string[]) =>
  words(width, height, lines.map((line, i): Words => [line, width / 2, 14 + 28 * i, 'middle']), { size: 17 })
const pill = (width: number, height: number, text: string, fill = '#e62129'): Drawing => {
  const { body, ...size } = words(width, height, [[text, width / 2, height / 2 + 0.5, 'middle']], { size: 0.54 * height, fill: '#fff' })
  return { ...size, body: `<rect width="100" height="${size.height}" rx="${size.height / 2}" fill="${fill}"/>${body}` }
}

const medalNames = ['金牌掌柜', '最美掌柜', '好味掌柜', '最暖掌柜']
const medal = (place: number): Drawing => {
  const { body } = badge(place, ['#f39a12', '#e0637a', '#5aa35f', '#a3abbd'][place]!)
  const round = body.replace(/<text.*<\/text>/, `<text x="50" y="52" font-size="15" font-weight="700" dominant-baseline="central" font-family="PingFang SC, Noto Sans CJK SC, sans-serif">${medalNames[place]}</text>`)
  return { height: 118, width: 500, body: `<path fill="#e62129" d="M28 76l-8 40 30 -14 30 14 -8 -40z"/>${round}<circle cx="50" cy="50" r="39" fill="none" stroke="#fff" stroke-width="1.6"/>` }
}
const medalWords = (place: number, width: number, height: number) => centred(width, height, `你是${medalNames[place]}`, '这一年辛苦了', '明年继续一起甜')
const poster = (place: number): Drawing => {
  const { body } = medal(place)
  return { ...quietMorning, height: 177.7, body: `${quietMorning.body}<g transform="translate(22 28) scale(.56)">${body}</g>
    <g fill="${ink}" text-anchor="middle" font-size="8" font-weight="700" font-family="PingFang SC, Noto Sans CJK SC, sans-serif"><text x="50" y="18">我的2021年度勋章</text><text x="50" y="112" font-size="6">和Velmora一起，越来越甜</text></g>` }
}

const drawn: Record<string, Drawing> = {
  nzzj_fm: cover,
  ...Object.fromEntries(Array.from({ length: 14 }, (_, i) => [`nzzj_bg${i + 1}`, quietMorning])),
  nzzj_fmLogo: words(106, 40, [['Velmora', 53, 20, 'middle']], { size: 26, fill: '#fff', weight: 700 }),
  nzzj_fmWa: words(238, 335, [['2021', 119, 40, 'middle'], ['年度账单', 119, 110, 'middle']], { size: 56, fill: '#fff', weight: 700 }),
  nzzj_fmBtn: pill(120, 36, '开启账单'),
  nzzj_happy: words(69, 9, [['天天有鲜果的甜', 34.5, 4.5, 'middle']], { size: 8.5, fill: '#214d18' }),
  nzzj_wa1: centred(254, 135, '2021，这一年', '谢谢你和我们一起', '把新鲜送到更多人家里'),
  nzzj_wa2: words(253, 154.5, [['从加入Velmora的那天起', 8, 40], ['第', 10, 72], ['天，每一天都算数', 76, 72]]),
  nzzj_wa3: centred(271, 237.5, '春天有草莓', '夏天有西瓜', '秋天有苹果', '冬天有脐橙'),
  nzzj_wa4: centred(265, 169, '果农早起采摘', '货车连夜出发', '你把它们交到客户手里'),
  nzzj_wa5: centred(273, 161, '每一箱水果', '都有你的用心', '来看看你的这一年'),
  nzzj_wa6: words(248.5, 227, [['这一年你一共下了', 142, 7, 'end'], ['单', 202, 7], ['收入', 2, 56], ['其中', 10, 137], ['月最红火', 67, 137]]),
  nzzj_wa7: words(256, 206.5, [['你把好味道送到', 119, 27, 'end'], ['个地区', 196, 27], ['共', 36, 50, 'end'], ['件水果和农产品', 140, 50]]),
  nzzj_wa8: words(263, 182, [['还有其他好物', 110, 7, 'end'], ['件', 196, 7], ['也走进了大家的生活', 26, 36]]),
  nzzj_wa9: words(254.5, 177, [['你把Velmora推荐给了', 184, 7, 'end'], ['人', 238, 7], ['好东西就要一起分享', 38, 36]]),
  nzzj_wa10: words(247.5, 208.5, [['这一年新增客户', 170, 40, 'end'], ['位', 232, 40], ['位客户信任着你', 114, 61], ['一天最多', 77, 83, 'end'], ['人来逛', 164, 83], ['一月最多', 77, 105, 'end'], ['人来逛', 164, 105]]),
  nzzj_wa11: words(255.5, 208.5, [['你尝鲜了新品', 113, 7, 'end'], ['款', 190, 7], ['一共', 74, 69, 'end'], ['单', 196, 69]]),
  nzzj_wa12: words(277, 213, [['来自全国', 88, 7, 'end'], ['个产地的好味道', 117, 7], ['元的销售，有你一份功劳', 82, 28]]),
  nzzj_wa13: centred(234.5, 188, '新的一年', '愿你生意红火', '愿你家人安康'),
  goldAward: medal(0), zmAward: medal(1), hwAward: medal(2), znAward: medal(3),
  'nzzj-wa16': medalWords(0, 221, 118), 'nzzj-wa17': medalWords(1, 227, 121), nzzj_wa14: medalWords(2, 221, 146.5), nzzj_wa18: medalWords(3, 226, 145.5),
  nzzj_sharegold: poster(0), nzzj_sharezm: poster(1), nzzj_sharehw: poster(2), nzzj_sharezn: poster(3),
  shareMyBill: pill(89, 25, '分享账单', '#00873b'),
  goNhj: pill(143.5, 25, '前往年货节'),
}

export const summary2021 = Object.fromEntries(Object.entries(drawn).map(([name, drawing]) => [`newIcon/annualBill/${name}`, drawing]))
