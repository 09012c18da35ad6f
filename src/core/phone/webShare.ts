import type { ShareMessage } from './bridge'
import { isWX } from './device'
import { messenger } from './messenger'
import { copyText } from './clipboard'
import { $plus } from './services'
import { $tool } from '../screens/tool'

const linkOf = (message: Exclude<ShareMessage, { type: 'image' }>) => {
  if (message.type === 'web') return message.href
  return message.type === 'video' ? message.media : message.miniProgram.webUrl
}

/** Shares by what a browser has; where only the member's own hand can do it, says how. */
export async function share(message: ShareMessage): Promise<boolean> {
  if (message.type === 'image') {
    await $plus.previewImage(message.pictures)
    $tool.showMessage('长按图片发送给朋友')
    return true
  }
  const { title } = message
  const content = 'content' in message ? message.content : ''
  const href = linkOf(message)

  if (isWX()) {
    messenger.setShareCard({ title, content, href, thumbs: message.thumbs })
    await $tool.showAlert('点击右上角“···”，发送给朋友或分享到朋友圈', { title: '分享', confirm: '知道了' })
    return true
  }
  if (!('share' in navigator)) return copyText(href, '链接已复制，粘贴给朋友即可')
  return navigator.share({ title, text: content, url: href }).then(() => true, () => false)
}
