import type { Region } from '@/address'
import { countLines, splitLines } from '../lines/lines'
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

function everybodyIn(text: string, regions: Region[]): string[] {
  const lines: string[] = []
  for (let left = text.replace(invisible, '').trim(); left;) {
    const others = othersIn(left, regions)
    const own = left.slice(0, left.length - others.length).trim()
    const { newProvinces, newAddress, newReceiverName, newReceiverPhone } = recognizeAddress(own, regions)
    const isRead = newAddress && newReceiverName && newReceiverPhone
    lines.push(isRead ? [newProvinces + newAddress, newReceiverName, newReceiverPhone, amountFor(own)].join('，') : own.replace(/\s*\n\s*/g, ' '))
    left = others
  }
  return lines
}

/** A text that was copied out of chats, as lines of customers. Those that it has already, and what can't be read, stay as they are. */
export function readChat(text: string, regions: Region[]): string[] {
  const lines: string[] = []
  let chat = ''
  for (const line of splitLines(text)) {
    if (!countLines(line.text)) chat += `${line.text}\n`
    else {
      lines.push(...everybodyIn(chat, regions), line.text)
      chat = ''
    }
  }
  return [...lines, ...everybodyIn(chat, regions)]
}
