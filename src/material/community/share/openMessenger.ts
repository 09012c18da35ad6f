import { bridge } from '@/core/phone/bridge'
import { copyText } from '@/core/phone/clipboard'

/** Starts the messenger, with a text to paste there. */
export async function openMessenger(text: string) {
  if (text) await copyText(text, '')
  if (!bridge) return location.assign('weixin://')
  const started = bridge.os === 'Android' ? bridge.openApp('com.tencent.mm') : bridge.openAddress('weixin://')
  await started.catch((error: Error) => bridge!.toast(error.message))
}
