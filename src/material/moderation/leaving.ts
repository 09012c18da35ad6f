import { $plus } from '@/core/phone/services'
import type { BackWay } from '@/core/screens/back'

/**
 * Answers the wish to leave words that may become a draft: true keeps the member with them. The back key saves unasked;
 * whoever closes the question goes on writing.
 */
export async function askToKeep(way: BackWay, saveDraft: () => Promise<boolean>): Promise<boolean> {
  const choice = way === 'key' ? 0 : await $plus.choose(['保存草稿', '不保存，直接退出'])
  return choice < 0 || (choice === 0 && !(await saveDraft()))
}
