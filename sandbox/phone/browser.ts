import { browse } from './apps'
import { device, note, settings } from './state'

/** Without a shell the page uses the browser's own means; the phone remembers these, too. */
export function playBrowser() {
  const own = (target: object, name: string, value: unknown) => Object.defineProperty(target, name, { value, configurable: true })

  own(navigator, 'clipboard', { writeText: async (text: string) => note('copied', text) })
  own(window, 'open', (address: string) => {
    note('opened', address)
    browse('新页面', address)
    return {}
  })
  if (device === 'browser' && settings.share !== 'absent') {
    own(navigator, 'canShare', () => true)
    own(navigator, 'share', async ({ title = '', text, url = '' }: ShareData) => {
      if (settings.share === 'cancelled') throw new DOMException('cancelled', 'AbortError')
      note('shared', { type: 'web', title, content: text, href: url })
    })
  }

  const click = HTMLAnchorElement.prototype.click
  HTMLAnchorElement.prototype.click = function () {
    if (this.download) note('saved', this.download)
    else click.call(this)
  }
}
