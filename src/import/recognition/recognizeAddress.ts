import { regionText, type Region } from '@/address'
import type { Recipient } from '../entry/recipient'
import { findRegion } from './findRegion'
import { firstOf } from './firstOf'
import { behindAddress, pieces, unsaid } from './unsaid'

const invisible = /[\u200b-\u200f\u202a-\u202e\u2066-\u2069\ufeff]/g
/** the first are nothing but labels; the others name things, too, unless a colon or a number follows */
const labels = new RegExp(`[\\[【]?(?:${[
  '(收件人|收货人|寄件人|发件人|联系人|姓名|手机号码?|联系电话|联系方式|电话号码|所在地区|所在区域|(详细|收货|收件)地址)\\s*[:：]?',
  '(手机|电话|地址|邮编|备注|留言)\\s*([:：]|(?=[\\]】]?[+\\d]))',
].join('|')})[\\]】]?`, 'g')
/** what couriers' apps put before the recipient */
const sender = /(寄|寄件人?|发件人?)\s*[:：][^]*?(?=(收|收件人?|收货人)\s*[:：])/
// [1] as it stands in the text, [2] the number; older iPhones can't look behind
const mobile = /(?:^|\D)((?:\+?86[ -]?)?(1\d{2}[ -]?\d{4}[ -]?\d{4}))(?!\d)/
const landline = /(?:^|\D)((0\d{2,3}[ -]?\d{7,8}))(?!\d)/
const surnames = '[王李张刘陈杨黄赵吴周徐孙马朱胡郭何林高罗郑梁谢宋唐许韩冯邓曹彭曾肖田董袁潘于蒋蔡余杜叶程苏魏吕丁任沈姚卢姜崔钟谭陆汪范石廖贾夏韦付方白邹孟熊秦邱江尹薛闫段雷侯龙史陶黎贺顾毛郝龚邵万钱严覃武戴莫孔向汤欧]'
const surname = new RegExp(`^${surnames}`)
/** ends of streets, houses and estates */
const placeEnd = /[路街道巷弄号楼幢栋座室层镇乡村组区园苑庄城厦场店馆院校厂司部站口府]$/
/** the phone and the region leave them in their place */
const [phoneMark, regionMark] = ['\ue000', '\ue001']
/** a name right behind the house number */
const glued = new RegExp(`([号室楼层幢栋座\\d)）])([小老阿]?${surnames}[一-龥]{0,2})(?=\\s*${phoneMark})`)
/** of people, as characters and as the messenger writes them; they part what stands around them */
const faces = /(?:\[[^\]\n]*\]|[\ud83c-\ud83e][\udc00-\udfff]|[\u2600-\u27bf]\ufe0f?)+/g
/** the "2." of a numbered list, and what has parted or surrounded names, numbers and regions */
const edges = /^\d{1,2}[.、](?!\d)|^[/、)）-]+|[(（]?收[)）]?$|[(（]$/g

/** How much a part looks like the receiver's name; 0 for not at all. */
function likeName(part: string, besidePhone: boolean, afterRegion: boolean): number {
  if (part.length > 6 || !/[一-龥a-z]/i.test(part) || /[\d()（）[的了吗]|谢谢|^放/.test(part) || placeEnd.test(part)) return 0
  if (!surname.test(part) && /[请帮烦发寄送要]/.test(part)) return 0
  // a single character beside the phone, or a surname, is how friends are called
  if (part.length < 2) return /[一-龥]/.test(part) && besidePhone ? 4 : surname.test(part) ? 1 : 0
  return 3 + (surname.test(part) ? 4 : 0) + (besidePhone ? 2 : 0) - (afterRegion ? 2 : 0)
}

const blank = (text: string) => ' '.repeat(text.length)
/** Labels and senders leave blanks, so that all else stands where it stood. */
const plain = (text: string) => text
  .replace(sender, blank)
  .replace(labels, blank)
  .replace(behindAddress, (_all, before: string, amount: string) => before + blank(amount))

const named = (path: Region[] = []) =>
  ({ newProvinces: regionText(...path.map(({ regionName }) => regionName)), allArea: path.at(-1)?.regionCode ?? '' })

/** An address by itself: its region, and all the rest. */
export function partAddress(text: string, regions: Region[]): Pick<Recipient, 'newProvinces' | 'newAddress' | 'allArea'> {
  const { path, start = 0, end = 0 } = findRegion(regions, text) ?? {}
  return { ...named(path), newAddress: (text.slice(0, start) + text.slice(end)).trim() }
}

/**
 * Name, phone, region and detail of an address as people copy it from chats, in any order. Of several recipients it is the
 * first; `others` is what the text goes on with behind them. Whatever else is said stands in the detail, for the member to
 * see, or in `rest`.
 */
export function recognizeAddress(text: string, regions: Region[]): { recipient: Recipient; others: string; rest: string } {
  const legible = text.replace(invisible, '').replace(/[０-９]/g, (digit) => digit.normalize('NFKC'))
  const read = (part: string) => readOne(part, regions)
  const first = firstOf(plain(legible), read)
  const others = legible.slice(first.length)
  return { recipient: read(first), others, rest: unsaid(legible, others) }
}

function readOne(text: string, regions: Region[]): Recipient {
  let rest = text
  const phone = mobile.exec(rest) ?? landline.exec(rest)
  if (phone?.[1]) rest = rest.replace(phone[1], `\n${phoneMark}\n`).replace(glued, '$1\n$2')
  const region = findRegion(regions, rest)
  if (region) rest = `${rest.slice(0, region.start)}\n${regionMark}\n${rest.slice(region.end)}`

  const parts = rest
    .replace(faces, '\n$&\n')
    // a colon, too, as in 寄给我妈：李秀英, but not that of 19:00
    .split(/[\s,，;；。|!！?？]+|[:：](?!\d)/)
    .map((part) => part.replace(edges, ''))
    .filter((part) => part && part !== '中国')
  const phoneAt = phone ? parts.indexOf(phoneMark) : Infinity
  const regionAt = parts.indexOf(regionMark)
  const scores = parts.map((part, i) => likeName(part, Math.abs(i - phoneAt) === 1, i === regionAt + 1))
  const nameAt = scores.indexOf(Math.max(1, ...scores))

  const [amount, another] = parts.filter((part) => pieces.test(part))
  const others = parts.map((part, i) => ([nameAt, phoneAt, regionAt].includes(i) || (part === amount && !another) ? '' : part))
  // what stands before the region is rather said to the seller
  const detail = [...others.slice(regionAt + 1), ...others.slice(0, regionAt + 1)]

  return {
    ...named(region?.path),
    newReceiverName: parts[nameAt] ?? '',
    newReceiverPhone: phone?.[2]?.replace(/[ -]/g, '') ?? '',
    // two numbers never become another one
    newAddress: detail.filter(Boolean).join('\n').replace(/(\d)\n(?=\d)/g, '$1 ').replaceAll('\n', ''),
    newOrderNum: '1',
  }
}
