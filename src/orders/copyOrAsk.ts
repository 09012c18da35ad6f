import { copy } from '@/core/phone/clipboard'
import { $tool } from '@/core/screens/tool'

/** Copies a text; where the phone refuses, `byHand` asks to do it oneself. */
export async function copyOrAsk(text: string, byHand: string) {
  if (await copy(text)) $tool.showMessage('复制成功')
  else await $tool.showAlert(byHand, { title: '复制失败' })
}
