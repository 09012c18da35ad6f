import type { Block } from '@/ui/media/IllustratedText.vue'

/** An announcement's text as it is edited: a first paragraph, then pictures by their addresses, each with its words. */
export interface Body {
  title: string
  blocks: Block[]
}

const references: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' }
const escape = (text: string) => text.replace(/[&<>"']/g, (char) => references[char]!)

const named: Record<string, string> = { amp: '&', lt: '<', gt: '>', quot: '"', apos: "'", nbsp: ' ' }
const unescape = (markup: string) =>
  markup.replace(/&(?:#(\d{1,7})|#x([\da-f]{1,6})|(\w+));/gi, (reference, decimal?: string, hex?: string, name?: string) => {
    if (name) return named[name] ?? reference
    const code = decimal ? Number(decimal) : parseInt(hex!, 16)
    return code <= 0x10ffff ? String.fromCodePoint(code) : reference
  })

export function writeBody({ title, blocks }: Body): string {
  const pictures = blocks.map(({ imgUrl, textCont }) =>
    `<br><img style='width:100%;display: block;border-radius: 15px;' src='${escape(imgUrl)}' ><br><p>${escape(textCont)}</p>`)
  return `<p>${escape(title)}</p>${pictures.join('')}`
}

const isLineEnd = (tag: string) => /^<(br|\/?(p|div|h\d|li|ul|ol|tr|section|blockquote))\b/i.test(tag)

/** Reads what `writeBody` has written, and other markup too: each text and each picture finds its place, in order. */
export function readBody(markup: string): Body {
  /** the first one holds the first paragraph and no picture */
  const blocks: Block[] = [{ imgUrl: '', textCont: '' }]
  let lineEnded = false
  for (const [piece] of markup.matchAll(/<[^>]*>|[^<]+|</g)) {
    const block = blocks.at(-1)!
    if (/^<img\b/i.test(piece)) {
      const [, , quoted, bare] = /\ssrc\s*=\s*(?:(["'])(.*?)\1|([^\s"'>]+))/i.exec(piece) ?? []
      const imgUrl = quoted ?? bare
      if (imgUrl) blocks.push({ imgUrl: unescape(imgUrl), textCont: '' })
    } else if (piece.length > 1 && piece.startsWith('<')) {
      lineEnded ||= isLineEnd(piece)
    } else if (piece.trim() || !lineEnded) {
      block.textCont += (lineEnded && block.textCont ? '\n' : '') + unescape(piece)
      lineEnded = false
    }
  }
  const [first, ...others] = blocks
  return { title: first!.textCont, blocks: others }
}

export const isEmptyBody = ({ title, blocks }: Body) => !title && !blocks.length
