import type { Drawing } from '.'
import { ground, pieces } from './draw'
import { basket } from './produce'

/** A ticket with a notch above and below the line at which the amount ends. */
function ticket(left: string, rim: string): Drawing {
  const height = 27.115
  return {
    height,
    width: 1080,
    stretched: true,
    body: `<mask id="edge"><rect width="100" height="${height}" rx="2.2" fill="#fff"/><circle cx="29.8" r="1.6"/><circle cx="29.8" cy="${height}" r="1.6"/></mask>
      <g mask="url(#edge)"><path fill="#fff" d="M0 0h100v28H0z"/><path fill="${left}" d="M0 0h29.8v28H0z"/></g>
      <path stroke="${rim}" stroke-width=".3" stroke-dasharray="1.1 .9" d="M29.8 3v21"/>`,
  }
}

const emptyBasket: Drawing = { height: 70, width: 400, body: pieces(basket, [[50, 34, 62, 0]]) }

const noCourse: Drawing = { height: 70, width: 400, body: pieces('books', [[50, 34, 60, 0]]) }
const noPoints: Drawing = { height: 70, width: 400, body: pieces('graduation-cap', [[50, 34, 64, 0]]) }

/** the app's own */
const mark: Drawing = {
  height: 100,
  width: 384,
  body: `<rect width="100" height="100" rx="24" fill="#e62129"/>
    <g transform="translate(18 6) scale(.64)">${pieces('tangerine', [[50, 50, 100, 0]], { shadows: false })}</g>
    <text x="50" y="84" fill="#fff" font-size="15" font-weight="700" text-anchor="middle" font-family="sans-serif">Velmora</text>`,
}

const words = (text: string, width: number, height: number, fill: string, weight = 600): Drawing => ({
  height: (100 * height) / width,
  width: 2 * width,
  body: `<text x="0" y="${(54 * height) / width}" fill="${fill}" font-size="${(76 * height) / width}" font-weight="${weight}" dominant-baseline="central" font-family="PingFang SC, Noto Sans CJK SC, sans-serif">${text}</text>`,
})

/** the head of the pages that buyers see */
const fruitTable: Drawing = {
  height: 26.6,
  width: 1080,
  body: ground('green', 26.6, 'banner') + pieces('grapes', [[66, 15, 15, -8]]) + pieces('tangerine', [[91, 15.5, 15, 8]]) + pieces('peach', [[78.5, 13.5, 20, -4]]),
}

/** what was printed on a row once it was settled */
const stamp = (text: string, ink: string): Drawing => ({
  height: 100,
  width: 160,
  body: `<g transform="rotate(-18 50 50)"><g fill="none" stroke="${ink}"><circle cx="50" cy="50" r="44" stroke-width="3"/><circle cx="50" cy="50" r="38" stroke-width="1"/></g>
    <text x="50" y="51" fill="${ink}" font-size="21" font-weight="700" text-anchor="middle" dominant-baseline="central" font-family="PingFang SC, Noto Sans CJK SC, sans-serif">${text}</text></g>`,
})

/** a seal with its place */
function seal(place: number | '', light: string, dark: string, face: string, ink: string): Drawing {
  const points = Array.from({ length: 13 }, (_, i) => `${50 + 40 * Math.cos((i * Math.PI) / 6)} ${50 + 40 * Math.sin((i * Math.PI) / 6)}`)
  return {
    height: 100,
    width: 160,
    body: `<linearGradient id="rim" x2=".8" y2="1"><stop stop-color="${light}"/><stop offset="1" stop-color="${dark}"/></linearGradient>
      <linearGradient id="face" x2=".8" y2="1"><stop stop-color="${face}"/><stop offset="1" stop-color="${light}"/></linearGradient>
      <path fill="url(#rim)" d="M${points.join('A10.6 10.6 0 0 1 ')}z"/><circle cx="50" cy="50" r="32" fill="url(#face)"/>
      <text x="50" y="52" fill="${ink}" font-size="42" font-weight="700" text-anchor="middle" dominant-baseline="central" font-family="PingFang SC, Noto Sans CJK SC, sans-serif">${place}</text>`,
  }
}
const [first, second, third] = [
  seal(1, '#ffe07a', '#f39a12', '#fff3c4', '#7a3e00'),
  seal(2, '#eef0f6', '#a3abbd', '#fff', '#434b5c'),
  seal(3, '#f6c49b', '#c06a35', '#ffe6d3', '#6b2d0c'),
]
/** medals on which the app writes the place itself, in white */
const [gold, silver, bronze] = [seal('', '#ffc94d', '#e08a00', '#e08a00', ''), seal('', '#c3c9d6', '#7e879a', '#7e879a', ''), seal('', '#e3a071', '#a3552a', '#a3552a', '')]

/** an arrow to the upper right corner */
const shareGuide: Drawing = {
  height: 46,
  width: 520,
  body: `<path fill="none" stroke="#fff" stroke-width="1.6" stroke-linecap="round" stroke-linejoin="round" d="M66 33C80 30 89 21 92 5m-7 6 7-7 5 8"/>
    <rect x="9" y="35" width="80" height="11" rx="5.5" fill="#221d24"/>
    <text x="86" y="42.6" fill="#fff" font-size="6.4" text-anchor="end" font-family="PingFang SC, Noto Sans CJK SC, sans-serif">点击右上角，分享给买家</text>`,
}

const idCard: Drawing = { height: 63, width: 340, body: ground('other', 63) + pieces('identification-card', [[50, 25, 42, 0]], { shadows: false }) }

/** how to photograph what is claimed for: the bad fruit together with the parcel's label */
const sample: Drawing = {
  height: 100,
  width: 800,
  body: `${ground('orange', 100)}${pieces('red-apple', [[30, 34, 34, -10], [66, 30, 30, 14]])}
    <g fill="#7a4a1e" opacity=".75"><circle cx="24" cy="36" r="5"/><circle cx="33" cy="42" r="3"/><circle cx="70" cy="34" r="4.5"/></g>
    <g transform="rotate(-4 50 72)"><rect x="22" y="58" width="56" height="24" rx="2" fill="#fff"/>
      <path stroke="#221d24" stroke-width="1.6" d="M28 63v9M31 63v9M33.5 63v9M37 63v9M40 63v9M42.5 63v9M46 63v9M50 63v9M52.5 63v9M56 63v9M59 63v9M62.5 63v9M66 63v9M69 63v9M72 63v9"/>
      <text x="50" y="78.5" font-size="4" text-anchor="middle" font-family="sans-serif">运单号 73010049687740</text></g>
    <text x="50" y="93.5" font-size="5" fill="#8a5200" text-anchor="middle" font-family="sans-serif">坏果与运单号拍在一张照片里</text>`,
}

/** somebody who holds up a paper with their photo */
const heldPaper: Drawing = {
  height: 100,
  width: 600,
  body: `${ground('green', 100)}${pieces('woman-light', [[50, 38, 60, 0]], { shadows: false })}
    <rect x="20" y="58" width="60" height="34" rx="3" fill="#fff"/><rect x="25" y="64" width="14" height="18" rx="1.5" fill="#dcedbf"/>
    <path stroke="#bddd93" stroke-width="2.4" stroke-linecap="round" d="M45 68h28M45 74h28M45 80h18"/>`,
}

const font = 'font-family="PingFang SC, Noto Sans CJK SC, sans-serif" text-anchor="middle"'

/** A sheet with a title and two lines, as the platform's staff makes them. */
export const sheet = (height: number, title: string, ...lines: string[]): Drawing => ({
  height,
  width: 900,
  body: `<rect width="100" height="${height}" rx="4" fill="#10503a"/><rect x="6" y="6" width="88" height="${height - 12}" rx="3" fill="#fff"/>
    <path fill="#e6f4dc" d="M6 ${height - 34}q44 -16 88 0v25a3 3 0 0 1 -3 3h-82a3 3 0 0 1 -3 -3z"/>
    <text x="50" y="34" font-size="9" font-weight="600" fill="#10503a" ${font}>${title}</text>
    ${lines.map((line, i) => `<text x="50" y="${50 + 9 * i}" font-size="5" fill="#5f5a66" ${font}>${line}</text>`).join('')}`,
})

/** two leaves on the money board */
const leaves: Drawing = {
  height: 40,
  width: 1080,
  body: `<path fill="#10503a" d="M0 0h100v40H0z"/><g fill="#fff" opacity=".045"><path d="M66 44C60 20 78 3 103 4C106 28 92 44 66 44z"/><path d="M50 47C46 32 55 21 71 21C73 36 66 47 50 47z"/></g>
    <path fill="none" stroke="#10503a" stroke-width=".5" d="M66 44Q80 22 103 4M50 47Q58 33 71 21"/>`,
}

/** over the road to distributor; its lower edge lies under the first card */
const upgradeHead: Drawing = {
  height: 42,
  width: 1080,
  body: ground('orange', 42, 'banner')
    + `<text x="4.27" y="10" fill="#6f3200" font-size="6.9" font-weight="600" dominant-baseline="central" font-family="PingFang SC, Noto Sans CJK SC, sans-serif">升级经销商</text>`
    + pieces('woman-farmer-light', [[80.5, 19.8, 32, 0]], { shadows: false }),
}

/** what newcomers go through, one ring after the other */
const road = (...steps: string[]): Drawing => {
  const at = (i: number) => (100 * (i + 0.5)) / steps.length
  return {
    height: 22,
    width: 1000,
    body: `<path stroke="#f9bab6" stroke-width=".6" stroke-dasharray="1.4 1" d="M${at(0)} 8H${at(steps.length - 1)}"/>${steps.map((step, i) =>
      `<circle cx="${at(i)}" cy="8" r="5" fill="#e62129"/><text x="${at(i)}" y="8.3" fill="#fff" font-size="5.4" font-weight="700" dominant-baseline="central" ${font}>${i + 1}</text>
      <text x="${at(i)}" y="19" fill="#5f5a66" font-size="3.7" ${font}>${step}</text>`).join('')}`,
  }
}
/** the name of a way in, on a ribbon */
const ribbon = (text: string): Drawing => ({
  height: 20,
  width: 640,
  body: `<rect width="100" height="20" rx="10" fill="#e62129"/><text x="50" y="10.5" fill="#fff" font-size="10" font-weight="600" dominant-baseline="central" ${font}>${text}</text>`,
})
const scene = (icon: string): Drawing => ({ height: 72, width: 400, body: pieces(icon, [[50, 36, 66, 0]], { shadows: false }) })
const single = (icon: string): Drawing => ({ height: 100, width: 160, body: pieces(icon, [[50, 50, 96, 0]], { shadows: false }) })
const sign = (icon: string, hue: 'red' | 'orange'): Drawing => ({ height: 100, width: 160, body: ground(hue, 100) + pieces(icon, [[50, 50, 70, 0]], { shadows: false }) })

/** the badge of a consultant for healthy fruit */
const consultant: Drawing = {
  height: 21.67,
  width: 240,
  body: `<rect width="100" height="21.67" rx="10.8" fill="#00873b"/>
    <text x="50" y="11.2" fill="#fff" font-size="13.5" text-anchor="middle" dominant-baseline="central" font-family="PingFang SC, Noto Sans CJK SC, sans-serif">健康水果顾问</text>`,
}

/** the way to an analysis; its name stands on the left */
const analysis = (color: string, icon: string): Drawing => ({
  height: 25.4,
  width: 1080,
  body: `<path fill="${color}" d="M0 0h100v26H0z"/><circle cx="88" cy="4" r="26" fill="#fff" opacity=".08"/>${pieces(icon, [[82, 12.7, 17, -6]], { shadows: false })}`,
})

/** Pictures that the app itself names, by their path without ending. */

const heading = (text: string): Drawing => ({
  height: 20,
  width: 480,
  body: `<path stroke="#8cc06a" stroke-width="1" d="M4 10h18M78 10h18"/><text x="50" y="13.6" font-size="10" font-weight="700" fill="#2f642f" ${font}>${text}</text>`,
})
/** the head of a long page, its lower part left free */
const hotHead = (hue: 'green' | 'red' | 'yellow', height: number, title: string, line: string, ink: string, free = 0): Drawing => ({
  height,
  width: 1080,
  body: ground(hue, height, 'banner') + pieces('grapes', [[58, height / 2 - free, 16, -8]]) + pieces('tangerine', [[90, height / 2 - free, 16, 8]]) + pieces('peach', [[75, height / 2 - free - 2, 24, -4]])
    + `<g fill="${ink}" font-family="PingFang SC, Noto Sans CJK SC, sans-serif"><text x="8" y="${height / 2 - free}" font-size="9" font-weight="700">${title}</text><text x="8" y="${height / 2 - free + 8}" font-size="4">${line}</text></g>`,
})

export const fixed: Partial<Record<string, Drawing>> = {
  'app/newIcon/app-emptyOrder': emptyBasket,
  'material/empty-list': emptyBasket,
  'app/newIcon/app-emptyZzh': emptyBasket,
  'newIcon/hotSale': hotHead('red', 52, '近期热销', '大家都在买', '#7a0f1d', 5),
  'vlIcon/phb_banner': hotHead('red', 56, '销量排行榜', '本月专区商品', '#7a0f1d', 5),
  'newIcon/explosiveShareBg': hotHead('green', 70, '每日爆品', '', '#10503a', 13),
  'newIcon/new_dtheaderImage1': hotHead('yellow', 40, '地推专区', '点击查看地推说明', '#5c4100'),
  'newIcon/redarLogo': heading('溯源信息'), 'newIcon/wntjLogo': heading('为你推荐'), 'newIcon/shxzLogo': heading('售后须知'),
  'newIcon/traceabilityDialog': { height: 80, width: 600, body: '<rect width="100" height="80" rx="4" fill="#f4fbef"/><path fill="#dcedbf" d="M0 62q50 -14 100 0v14a4 4 0 0 1 -4 4h-92a4 4 0 0 1 -4 -4z"/>' },
  'newIcon/signinSuccess': scene('woman-farmer-light'), 'newIcon/signinClose': emptyBasket,
  'newIcon/watermark': { height: 60, width: 600, body: `<text x="50" y="34" fill="#221d24" fill-opacity=".05" font-size="16" font-weight="700" transform="rotate(-18 50 30)" ${font}>Velmora</text>` },
  'newIcon/seal': {
    height: 100, width: 300,
    body: `<g fill="none" stroke="#e62129" stroke-width="3"><circle cx="50" cy="50" r="46"/></g><path fill="#e62129" d="M50 34l4.7 11.3 12.3.9-9.4 7.9 2.9 12-10.5-6.4-10.5 6.4 2.9-12-9.4-7.9 12.3-.900z"/><text x="50" y="82" fill="#e62129" font-size="9" ${font}>示例专用章</text>`,
  },
  'newIcon/investmentIncentive1': stamp('已入驻', '#e62129'), 'newIcon/investmentIncentive2': stamp('已退款', '#8f8b99'), 'newIcon/investmentIncentive3': stamp('已达成', '#e62129'),
  'newIcon/zoneRules': sheet(110, '专区规则', '每月一日零点起，统计专区销量', '个人和团队各有一榜', '退款的订单不计入'),
  'newIcon/explosiveShareLogo1': { height: 100, width: 40, body: pieces('tangerine', [[50, 50, 96, 0]], { shadows: false }) },
  'newIcon/explosiveShareLogo2': { height: 100, width: 240, body: `<circle cx="50" cy="50" r="50" fill="#fff"/>${pieces('tangerine', [[50, 50, 70, 0]], { shadows: false })}` },
  'newIcon/noShangpin': emptyBasket,
  'newIcon/noBangdan': emptyBasket, 'app/newIcon/app-Nobangdan': emptyBasket, 'app/newIcon/app-emptyWlsq': emptyBasket,
  'newIcon/shengji': scene('hammer-and-wrench'),
  'newIcon/breakfast': single('sun-with-face'), 'newIcon/dinner': single('pot-of-food'),
  'newIcon/new_applyIcon1': mark, 'newIcon/whiteBackLogo': mark, 'app/newIcon/share_friends_img': mark,
  'newIcon/noOrder': emptyBasket,
  'newIcon/lottery/winRecordEmpty': emptyBasket,
  'newIcon/noKaohe': emptyBasket,
  'newIcon/noCourse': noCourse, 'newIcon/noCourse1': emptyBasket, 'newIcon/noKecheng': noCourse, 'newIcon/sxy_noXgClass2': noCourse, 'newIcon/sxy_classNotOnline': noCourse,
  'newIcon/noIntegral': noPoints, 'newIcon/sxy_noPointList': noPoints, 'newIcon/sxy_noPoint': noPoints,
  'newIcon/sxy_ClassPermission': { height: 70, width: 400, body: pieces('locked', [[50, 34, 58, 0]]) },
  'newIcon/importantCouser': { height: 100, width: 99, body: `<path fill="#e62129" d="M0 0h88a12 12 0 0 1 12 12v88z"/><text x="64" y="36" fill="#fff" font-size="27" transform="rotate(45 64 36)" ${font}>重要</text>` },
  'newIcon/sxy_error': { height: 70, width: 400, body: pieces('clipboard', [[50, 34, 58, -6]]) },
  'newIcon/noYonghu': emptyBasket,
  'newIcon/header-bg': { height: 34, width: 1080, body: ground('green', 34, 'banner') + pieces('grapes', [[8, 8, 13, -8]]) + pieces('tangerine', [[92, 8, 13, 8]]) },
  'newIcon/yxLogo1': single('seedling'), 'newIcon/yxLogo2': single('package'), 'newIcon/yxLogo3': single('waving-hand'), 'newIcon/yxLogo4': single('zzz'),
  'app/newIcon/app-orderDetail1': { height: 42.7, width: 1080, body: ground('green', 42.7, 'banner') + pieces('tangerine', [[88, 15, 18, 8]]) + pieces('peach', [[73, 14, 22, -4]]) },
  'newIcon/joinUs_icon2': sign(basket, 'orange'),
  'newIcon/joinUs_icon33': sign('red-apple', 'red'),
  'newIcon/joinUs_icon7': scene('woman-farmer-light'),
  'newIcon/joinUs_icon8': scene(basket),
  'newIcon/joinUs_icon37': ribbon('388入驻'),
  'newIcon/joinUs_icon9': ribbon('掌柜入驻'),
  'newIcon/joinUs_icon11': ribbon('338入驻'),
  'newIcon/joinUs_icon12': ribbon('爱心通道'),
  'newIcon/joinUs_icon19': ribbon('专属通道'),
  'newIcon/joinUs_icon24': road('扫码注册', '填写资料', '支付费用', '成为掌柜'),
  'newIcon/joinUs_icon10': road('扫码注册', '填写资料', '推荐人审核', '平台审核', '开启权益'),
  'newIcon/joinUs_icon13': road('扫码注册', '填写资料', '成为掌柜'),
  'newIcon/upgradeProgress1': upgradeHead,
  'newIcon/assessExample1': sheet(160, '水果分享群(128)', '点击右上角查看群成员', '成员不少于100人'),
  'newIcon/assessExample2': sheet(160, '我', '微信号：velmo_888', '截图中能看到头像和微信号'),
  'newIcon/assessExample3': sheet(160, '水果分享群(128)', '今日推荐：水蜜桃', '现摘现发，最晚次日发出'),
  'newIcon/earning': leaves,
  'icon/fruit_user_bannner': leaves,
  'newIcon/defaultAvatar': { height: 100, width: 200, body: ground('other', 100) + pieces('person-light', [[50, 57, 86, 0]], { shadows: false }) },
  'newIcon/businessCertificate': sheet(141, '经营许可证', '示例'),
  'newIcon/businessLicense': sheet(141, '营业执照', '示例'),
  'newIcon/disabilityImgExp': heldPaper,
  'newIcon/frontPhoto': idCard,
  'newIcon/backPhoto': idCard,
  'newIcon/defaultBankLogo': { height: 100, width: 120, body: ground('other', 100) + pieces('bank', [[50, 48, 62, 0]], { shadows: false }) },
  'newIcon/noBankCard': { height: 70, width: 400, body: pieces('credit-card', [[50, 36, 58, -6]]) },
  'vlIcon/couponBack1': ticket('#fce8e9', '#f3a6a9'),
  'vlIcon/couponBack2': ticket('#f1f0f4', '#cbc8d4'),
  'vlIcon/couponBack3': ticket('#f1f0f4', '#cbc8d4'),
  'newIcon/sxy_first_1': first, 'newIcon/sxy_second_1': second, 'newIcon/sxy_third_1': third,
  'vlIcon/phb_num1': first, 'vlIcon/phb_num2': second, 'vlIcon/phb_num3': third,
  'newIcon/firstRank': first, 'newIcon/secondRank': second, 'newIcon/thirdRank': third,
  'newIcon/newFirstRank': gold, 'newIcon/newSecondRank': silver, 'newIcon/newThirdRank': bronze,
  'newIcon/winningFirstRank': first, 'newIcon/winningSecondRank': second, 'newIcon/winningThirdRank': third,
  'newIcon/workbenchFirst': first, 'newIcon/workbenchSecond': second, 'newIcon/workbenchThird': third,
  'newIcon/newJoinUs': { height: 100, width: 200, body: pieces('woman-farmer-light', [[50, 50, 100, 0]], { shadows: false }) },
  'app/newIcon/appLogin1': mark,
  'icon/h5trade_icon': mark,
  'vlIcon/logo': mark,
  'icon/saleanalysis': analysis('#10503a', basket),
  'icon/applicationanalysis': analysis('#b3261e', 'red-apple'),
  'icon/agentanalysis': analysis('#8a5200', 'woman-farmer-light'),
  'icon/customeranalysis': analysis('#3d5a80', 'peach'),
  'icon/warehouseanalysis': analysis('#6a4a8c', 'grapes'),
  'icon/queryBack': fruitTable,
  'icon/nameLogo': words('Velmora', 130, 34, '#214d18', 700),
  'newIcon/tonlyLogo': words('通联支付', 112, 28, '#5f5a66'),
  'icon/daySelect': words('每日精选', 80, 24, '#221d24'),
  'icon/share_guide': shareGuide,
  'newIcon/lpjSample': sample,
  'newIcon/buildConnectionsByApp': sheet(120, '欢迎加入Velmo', '保存图片，在微信中打开', '与您的专属顾问建立联系'),
  'newIcon/upgradeWalletDialog': sheet(110, '开通余额钱包', '货款、收益一处管理', '点击立即开通'),
  'newIcon/yearCardLogo1': {
    height: 100,
    width: 144,
    body: `<path fill="#e62129" d="M30 60l-8 38 28 -14 28 14 -8 -38z"/><circle cx="50" cy="38" r="34" fill="#fab349"/><circle cx="50" cy="38" r="26" fill="#fff3d6"/>
      <path fill="#fab349" d="M50 20l5.5 11.6 12.7 1.6 -9.3 8.8 2.4 12.6L50 48.5l-11.3 6.1 2.4 -12.6 -9.3 -8.8 12.7 -1.6z"/>`,
  },
  'newIcon/pkReward': { height: 30.53, width: 1080, body: ground('orange', 30.53, 'banner') + pieces('tangerine', [[70, 17, 15, -8]]) + pieces('peach', [[86, 15, 22, 8]]) },
  'newIcon/saleBonus': { height: 22.93, width: 1080, body: ground('yellow', 22.93, 'banner') + pieces('tangerine', [[72, 13, 12, -8]]) + pieces('peach', [[87, 11.5, 17, 8]]) },
  'newIcon/newCongratulations': {
    height: 110,
    width: 600,
    body: `<rect width="100" height="110" rx="5" fill="#fff8e8"/><path fill="#fab349" d="M50 10l5.5 11.6 12.7 1.6 -9.3 8.8 2.4 12.6L50 38.5l-11.3 6.1 2.4 -12.6 -9.3 -8.8 12.7 -1.6z"/>
      <text x="50" y="60" font-size="9" font-weight="600" fill="#6f3200" ${font}>恭喜您获得Velstar</text><text x="50" y="101" font-size="5" fill="#5f5a66" ${font}>点击查看明细</text>`,
  },
  'newIcon/starsRule2': sheet(178, 'Velstar规则', 'PK榜获奖、平台赠送可得', '1个Velstar可抵扣1元', '由上家付款的订单不能抵扣', '用优惠券凑单、自己付款时可以抵扣', '自获得之日起一年内有效', '订单退款后原路退回'),
  'newIcon/fruitConsultant3': consultant, 'newIcon/fruitUser': consultant, 'newIcon/fruitConsultantByUser': single('red-apple'),
}
