import { copy } from '@/core/clipboard'
import { $tool } from '@/core/tool'

/** Puts a text on the clipboard and says so. */
export const copyText = async (words: string, done: string) => $tool.showMessage((await copy(words)) ? done : '该浏览器不支持自动复制')
