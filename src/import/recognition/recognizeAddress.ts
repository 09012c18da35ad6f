import { regionText, type Region } from '@/address'
import type { Recipient } from '../entry/recipient'
import { findRegion } from './findRegion'
import { firstOf } from './firstOf'
import { forCourier, fruit, withoutTalk } from './talk'
import { behindAddress } from './unsaid'

const invisible = /[\u200b-\u200f\u202a-\u202e\u2066-\u2069\ufeff]/g
/** the first are nothing but labels; the others name things, too, unless a colon or a number follows */
const labels = new RegExp(`[\\[【]?(?:${[
  '(收件人|收货人|寄件人|发件人|联系人|姓名|手机号码?|联系电话|联系方式|电话号码|所在地区|所在区域|(详细|收货|收件)地址)\\s*[:：]?',
  '(手机|电话|地址|邮编|备注|留言)\\s*([:：]|(?=[+\\d]))',
  // these go with what they name
  '(数量|件数|商品|产品|品名|品种|规格|单价|价格|金额)\\s*[:：][^\\s,，;；]*',
].join('|')})[\\]】]?`, 'g')
/** what couriers' apps put before the recipient */
const sender = /(寄|寄件人?|发件人?)\s*[:：][^]*?(?=(收|收件人?|收货人)\s*[:：])/
// [1] as it stands in the text, [2] the number; older iPhones can't look behind
const mobile = /(?:^|\D)((?:\+?86[ -]?)?(1\d{2}[ -]?\d{4}[ -]?\d{4}))(?!\d)/
const landline = /(?:^|\D)((0\d{2,3}[ -]?\d{7,8}))(?!\d)/
const surname = /^[王李张刘陈杨黄赵吴周徐孙马朱胡郭何林高罗郑梁谢宋唐许韩冯邓曹彭曾肖田董袁潘于蒋蔡余杜叶程苏魏吕丁任沈姚卢姜崔钟谭陆汪范石廖贾夏韦付方白邹孟熊秦邱江尹薛闫段雷侯龙史陶黎贺顾毛郝龚邵万钱严覃武戴莫孔向汤欧]/
/** ends of streets, houses and estates */
const placeEnd = /[路街道巷弄号楼幢栋座室层镇乡村组区园苑庄城厦场店馆院校厂司部站口府]$/
/** 帮我给陈桂芳寄一箱 */
const between = new RegExp(`[给为](${surname.source.slice(1)}[一-龥]{1,2})[寄发送]`, 'g')
/** 我妈叫陈桂芳 */
const called = new RegExp(`我[一-龥]{1,3}叫(?=${surname.source.slice(1)})`, 'g')
/** a name right behind the house number */
const glued = new RegExp(`([号室楼层幢栋座\\d)）])(${surname.source.slice(1)}[一-龥]{1,2}|[小老阿](?![区学院店街年])[一-龥])(?=$|[(（])`)
const pieces = /^([要来发]?[x×*]?(\d{1,3}|[一两二三四五六七八九十]{1,3})[件箱份盒]|[x×*]\d{1,3})$/i
/** the "2." of a numbered list */
const numbering = /^(\d{1,2}[.、](?!\d)|[(（]?\d{1,2}[)）]$|[①-⑳])/

/** How much a part looks like the receiver's name; 0 for not at all. */
function likeName(part: string, besidePhone: boolean, afterRegion: boolean): number {
  if (part.length > 6 || /[\d:：()（）的了吗]|要.*到|^放|就行|门口|^周[一二三四五六日末][前后]/.test(part) || placeEnd.test(part)) return 0
  // a single character beside the phone, or a surname, is how friends are called
  if (part.length < 2) return /[一-龥]/.test(part) && besidePhone ? 4 : surname.test(part) ? 1 : 0
  return 3 + (surname.test(part) ? 4 : 0) + (besidePhone ? 2 : 0) - (afterRegion ? 2 : 0)
}

/** Labels and senders leave blanks, so that all else stands where it stood. */
const plain = (text: string) => text
  .replace(sender, (all) => ' '.repeat(all.length))
  .replace(labels, (all) => '\n'.padEnd(all.length))
  .replace(between, '\n$1\n')
  .replace(called, (all) => ' '.repeat(all.length))
  .replace(behindAddress, (_all, before: string, pieces: string) => before + ' '.repeat(pieces.length))

/** Name, phone, region and detail of an address as people copy it from chats, in any order. Of several recipients it is the first. */
export function recognizeAddress(text: string, regions: Region[]): Recipient {
  const read = (part: string) => readOne(part, regions)
  return read(firstOf(plain(text.replace(invisible, '')), read))
}

/** What a text goes on with behind its first recipient; "" where nobody else is in it. */
export function othersIn(text: string, regions: Region[]): string {
  const all = text.replace(invisible, '')
  const read = (part: string) => readOne(part, regions)
  const others = all.slice(firstOf(plain(all), read).length)
    // the first one's line may end with their pieces
    .replace(/^[\s,，;；。]*([x×*]?\d{1,3}[件箱份盒]?\s*\n)?[\s,，;；。]*/, '')
  const { newReceiverName, newAddress } = read(plain(others))
  // else it is the first one's second number
  return newReceiverName || newAddress ? others : ''
}

function readOne(text: string, regions: Region[]): Recipient {
  // the phone and the region leave a mark in their place
  const [phoneMark, regionMark] = ['\ue000', '\ue001']
  let rest = text
  const phone = mobile.exec(rest) ?? landline.exec(rest)
  if (phone?.[1]) rest = rest.replace(phone[1], `\n${phoneMark}\n`)
  const region = findRegion(regions, rest)
  if (region) rest = `${rest.slice(0, region.start)}\n${regionMark}\n${rest.slice(region.end)}`

  const parts = rest
    .replace(/[?？!！~～]+/g, '$&\n')
    // a colon, too, as in 寄给我妈：李秀英, but not that of 19:00
    .split(/[\s,，;；。|]+|[:：](?!\d)/)
    .map((part) => withoutTalk(part.replace(numbering, '').replace(/^[/、+)）-]+|[(（]?收[)）]?$|[(（]$/g, '')))
    .filter((part) => part && !/^(中国|\d{6})$/.test(part))
  const phoneAt = phone ? parts.indexOf(phoneMark) : Infinity
  const regionAt = parts.indexOf(regionMark)

  const scores = parts.map((part, i) => likeName(part, Math.abs(i - phoneAt) === 1, i === regionAt + 1))
  const nameAt = scores.indexOf(Math.max(1, ...scores))
  const isCount = (part: string, i: number) => pieces.test(part) || fruit.test(part) || (i === phoneAt + 1 && /^\d{1,3}$/.test(part))
  const isPlace = (part: string) => /\d/.test(part) || placeEnd.test(part)
  // where name and phone have ended an address, what follows is said to the seller or the courier
  const end = Math.max(nameAt, phone ? phoneAt : 0)
  const isEnded = parts.slice(regionAt + 1, end).some((part, i) => ![nameAt, phoneAt].includes(regionAt + 1 + i) && isPlace(part))
  const places = parts.filter((part, i) =>
    ![nameAt, phoneAt, regionAt].includes(i) && !isCount(part, i) && !(isEnded && i > end && !isPlace(part) && !forCourier.test(part)))
  const behind = places.filter((part) => parts.indexOf(part) > regionAt)
  // what stands before the region is small talk, unless it looks like a place
  const before = places.filter((part) => parts.indexOf(part) < regionAt && (!behind.length || isPlace(part)))
  // two numbers never become another one
  const detail = [...behind, ...before].join('\n').replace(/(\d)\n(?=\d)/g, '$1 ').replaceAll('\n', '')
  const [, house = '', tail = ''] = (!parts[nameAt] && (glued.exec(parts[phoneAt - 1] ?? '') ?? glued.exec(detail))) || []

  return {
    newReceiverName: parts[nameAt] ?? tail,
    newReceiverPhone: phone?.[2]?.replace(/[ -]/g, '') ?? '',
    newProvinces: region ? regionText(...region.path.map(({ regionName }) => regionName)) : '',
    newAddress: tail ? detail.replace(house + tail, house) : detail,
    allArea: region?.path.at(-1)?.regionCode ?? '',
    newOrderNum: '1',
  }
}
