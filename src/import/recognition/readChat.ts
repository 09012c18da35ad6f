import type { Region } from '@/address'
import { countLines } from '../lines/lines'
import { invisible, othersIn, recognizeAddress } from './recognizeAddress'
import { amountIn } from './unsaid'

const numerals = '一二三四五六七八九'
const valueOf = (numeral = '') => (numeral ? numerals.indexOf(numeral) + 1 : 0)
/** "3箱", "x3", "两箱" or "十二箱"; one where nothing is said */
function piecesOf(amount: string): number {
  const written = /\d+/.exec(amount)
  if (written) return Number(written[0])
  const word = amount.replace('两', '二').replace(/[^一二三四五六七八九十]/g, '')
  const [tens, ones] = word.split('十')
  return (word.includes('十') ? (valueOf(tens) || 1) * 10 + valueOf(ones) : valueOf(word)) || 1
}

const amounts = /(?:\d{1,3}|[一两二三四五六七八九十]{1,3})\s*[箱件份盒]/g
/** Whoever orders several things gets no number: the member has to see which of them is meant here. */
function amountFor(text: string): string {
  const named = text.match(amounts) ?? []
  return named.length > 1 ? `？${named.join('/')}` : String(piecesOf(amountIn(text)))
}

const phones = /1\d{2}[ -]?\d{4}[ -]?\d{4}/g
const street = /[路街道巷弄]\D{0,3}\d+\s*号/
const holdsOne = (part: string) => part.match(phones)?.length === 1

/** One after the other, as they stand in the text; those who have a line or a paragraph to themselves can't be mixed up. */
function everybodyIn(text: string, regions: Region[]): string[] {
  const all = text.replace(invisible, '').trim()
  for (const end of [/\n+/, /\n{2,}/, /\n+(?=\d{1,2}[.、]\D)/]) {
    const parts = all.split(end)
    if (parts.length > 1 && parts.every(holdsOne)) return parts.flatMap((own) => linesOf(own, regions))
  }
  const lines: string[] = []
  for (let left = all; left;) {
    const others = othersIn(left, regions)
    const own = left.slice(0, left.length - others.length).trim()
    // nobody lives in two streets: from here on it isn't sure whose address is whose
    if (own.split('\n').filter((line) => street.test(line)).length > 1) return [...lines, ...left.split(/\n+/)]
    lines.push(...linesOf(own, regions))
    left = others
  }
  return lines
}

function linesOf(own: string, regions: Region[]): string[] {
  const { newProvinces, newAddress, newReceiverName, newReceiverPhone } = recognizeAddress(own, regions)
  if (newAddress && !newAddress.match(phones) && newReceiverName && newReceiverPhone)
    return [[newProvinces + newAddress, newReceiverName, newReceiverPhone, amountFor(own)].join('，')]
  const parts = own.split(/\n+/)
  return parts.length > 1 ? parts.flatMap((part) => (holdsOne(part) ? linesOf(part, regions) : part)) : parts
}

/** A text that was copied out of chats, as lines of customers. Those that it has already, and what can't be read, stay as they are. */
export function readChat(text: string, regions: Region[]): string[] {
  const lines: string[] = []
  let chat = ''
  for (const line of text.split(/\r?\n|\|/)) {
    if (!countLines(line)) chat += `${line}\n`
    else {
      lines.push(...everybodyIn(chat, regions), line)
      chat = ''
    }
  }
  return [...lines, ...everybodyIn(chat, regions)]
}
