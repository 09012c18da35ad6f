import { leaveTo } from './apps'
import { shownElsewhere, takeMoney } from './money'
import { note } from './state'

/** The messenger opens a page of the mini program, over whatever is there. */
export function openMiniProgram(path: string) {
  note('launched', path)
  void takeMoney(path)
  leaveTo('微信小程序', shownElsewhere(path))
}

/** Where a code leads that the app shows: a page of the mini program, or a web address; nothing for other pictures. */
export function behindCode(picture: string): { page: string } | { address: string } | undefined {
  if (picture.includes('createQrcode')) return { address: picture.replace('createQrcode', 'scan') }
  const [, kind, text = ''] = /\/pictures\/(code|qr)\/(.+)\.png$/.exec(picture) ?? []
  if (!kind) return undefined
  return kind === 'code' ? { page: decodeURIComponent(text) } : { address: decodeURIComponent(text) }
}
