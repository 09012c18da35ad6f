import { fullAddress, regionText } from '@/address'
import { checkLines, splitLines, type CustomerLine, type ImportOrderItem } from '@/import'
import { bare, typedMobile } from '@/core/values/text'
import type { PrizeAddress } from './api'

type Judged = { order: ImportOrderItem; problem?: undefined } | { order?: undefined; problem: string; /** better set aside */ line?: CustomerLine }

/** The one address of a text, or what is wrong with it. */
export function prizeOrder(text: string): Judged {
  const lines = splitLines(text)
  if (!lines.length) return { problem: '请填写收货地址！' }
  if (lines.length > 1) return { problem: '只允许1个收货地址！' }
  const { items, fault } = checkLines(lines, { most: 1, oneUnlessTold: true })
  if (items) return { order: { ...items[0]!, receiverPhone: typedMobile(items[0]!.receiverPhone) } }
  if (fault.stays) return { problem: '数量不正确!' }
  return { problem: fault.message.replace('订单信息', '收货地址').replace('收件地址', '收货地址'), line: fault.line }
}

/**
 * Whether a prize goes where an order says. The server keeps whole names of regions, people leave out the province and write
 * "杭州" for "杭州市".
 */
export function goesTo(known: PrizeAddress, { address, receiverName, receiverPhone }: ImportOrderItem): boolean {
  const written = bare(address)
  return bare(known.receiver) === bare(receiverName) && known.phone === receiverPhone && written.endsWith(bare(known.address))
    && [known.city, known.area].every((region) => written.includes(regionText(region).replace(/(.)[市区县]$/, '$1')))
}

/** An address given before, as the line it was typed as. */
export const lineOf = (known: PrizeAddress) => `${fullAddress(known)}，${known.receiver}，${known.phone}，1`
