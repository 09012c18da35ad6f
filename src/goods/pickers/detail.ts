import { list, record, text } from '@/core/values/record'
import type { Block } from '@/ui/media/IllustratedText.vue'

/** The title is stored as the first block, without a picture. Pictures go by "/" and the key that they are stored under. */
export interface Detail {
  title: string
  blocks: Block[]
}

const toBlock = record<Block>({ imgUrl: text, textCont: text })

/** What is stored for a goods, as it is edited. What was no list of blocks is shown as the title. */
export function parseDetail(stored: string): Detail {
  let sent: unknown
  try {
    sent = JSON.parse(stored || '[]')
  } catch {
    // plain words
  }
  if (!Array.isArray(sent)) return { title: sent === null ? '' : stored, blocks: [] }
  const blocks = list(sent as Block[], toBlock)
  return blocks[0]?.imgUrl === '' ? { title: blocks[0].textCont, blocks: blocks.slice(1) } : { title: '', blocks }
}

/** The other way round; "" when nothing is left. */
export function toDetailText({ title, blocks }: Detail): string {
  const all = [...(title ? [{ imgUrl: '', textCont: title }] : []), ...blocks.map(({ imgUrl, textCont }) => ({ imgUrl, textCont }))]
  return all.length ? JSON.stringify(all) : ''
}
