import type { ShareMessage } from './bridge'
import { isWX } from './device'
import { messenger } from './messenger'
import { copyText } from './clipboard'
import { isOnSite, openUrl } from './links'
import { $plus } from './services'
import { Failure } from '../servers/http'
import { shorten } from '../servers/shortLink'
import { $tool } from '../screens/tool'

/** A browser reaches a page of the mini program by a link only, which is made when it is wanted; nothing where that fails, and the member knows. */
const linkTo = (path: string) =>
  $tool.loading('正在生成链接', shorten(path.replace(/^\//, ''))).catch((error: unknown) => {
    if (!(error instanceof Failure)) throw error
    $tool.showFailure(error)
  })

export async function openMiniProgram(path: string): Promise<boolean> {
  const link = await linkTo(path)
  if (link) await openUrl(link)
  return Boolean(link)
}

function linkOf(message: Exclude<ShareMessage, { type: 'image' }>) {
  if (message.type === 'web') return message.href
  return message.type === 'video' ? message.media : linkTo(message.miniProgram.path)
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
  const href = await linkOf(message)
  if (!href) return false

  // the messenger refuses cards that lead to other sites
  if (isWX() && isOnSite(href)) {
    messenger.setShareCard({ title, content, href, thumbs: message.thumbs })
    await $tool.showAlert('点击右上角“···”，发送给朋友或分享到朋友圈', { title: '分享', confirm: '知道了' })
    return true
  }
  if (isWX() || !('share' in navigator)) return copyText(message.type === 'miniProgram' ? `${title} ${href}` : href, '链接已复制，粘贴给朋友即可')
  return navigator.share({ title, text: content, url: href }).then(() => true, () => false)
}
