import { bridge } from './bridge'
import { $tool } from '../screens/tool'

/** Puts a text on the clipboard; false when nothing and nobody could. */
export async function copy(text: string): Promise<boolean> {
  if (bridge) return bridge.copyText(text).then(() => true, () => false)
  if (await copyInPage(text)) return true
  // browsers allow it only right after a tap, which may lie too far back by now
  return (await $tool.showConfirm(text, { title: '复制内容', confirm: '复制' })) && copyInPage(text)
}

/** The same, and says how it went; with "" only where it fails. */
export async function copyText(text: string, done = '复制成功'): Promise<boolean> {
  const copied = await copy(text)
  $tool.showMessage(copied ? done : '该浏览器不支持自动复制')
  return copied
}

async function copyInPage(text: string): Promise<boolean> {
  try {
    await navigator.clipboard.writeText(text)
    return true
  } catch {
    // an older browser, or a page without https
    const field = document.createElement('textarea')
    field.value = text
    field.style.cssText = 'position: fixed; opacity: 0'
    document.body.append(field)
    field.select()
    const copied = document.execCommand('copy')
    field.remove()
    return copied
  }
}
