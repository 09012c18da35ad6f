import { browse, dial } from './apps'
import { choose, toast } from './dialogs'
import { openMiniProgram } from './miniProgram'
import { holdPictures } from './pictures'
import { device, isTest, note, settings } from './state'

/** A short link, which the messenger opens as the page of its mini program; nothing for other addresses. */
async function pageBehind(link: string) {
  if (!link.startsWith('https://v.velmora.example/')) return ''
  const reply = await fetch(`/servers/sandbox/shortLink?link=${encodeURIComponent(link)}`)
  return ((await reply.json()) as { data: string | null }).data
}

/** Without a shell the page uses the browser's own means; the phone remembers these, too. */
export function playBrowser() {
  const own = (target: object, name: string, value: unknown) => Object.defineProperty(target, name, { value, configurable: true })

  own(navigator, 'clipboard', { writeText: async (text: string) => note('copied', text) })
  own(window, 'open', (address: string) => {
    note('opened', address)
    void pageBehind(address).then((page) => (page ? openMiniProgram(page) : browse('新页面', address)), () => browse('新页面', address))
    return {}
  })
  if (device === 'browser' && settings.share !== 'absent') {
    own(navigator, 'canShare', () => true)
    own(navigator, 'share', async ({ title = '', text, url = '' }: ShareData) => {
      const isSent = settings.share === 'sent' && (isTest || (await choose(['微信', '短信', '更多应用'], '取消')) >= 0)
      if (!isSent) throw new DOMException('cancelled', 'AbortError')
      note('shared', { type: 'web', title, content: text, href: url })
    })
  }

  const click = HTMLAnchorElement.prototype.click
  HTMLAnchorElement.prototype.click = function () {
    if (this.protocol === 'tel:') {
      note('opened', this.href)
      return dial(this.href)
    }
    if (!this.download) return click.call(this)
    note('saved', this.download)
    // browsers tell of each download themselves
    toast(`已下载：${this.download}`)
  }
  holdPictures()
}
