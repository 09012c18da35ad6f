import type { ShareMessage } from '@/core/phone/bridge'
import { rootAccount } from '@/core/servers/session'
import { settings } from '@/core/servers/settings'

/** The sharer as cards and links name it: `shareAgentId`. What the root account shares names nobody. */
export const shareAgentId = (peopleId: number | string) => (Number(peopleId) === rootAccount ? -1 : Number(peopleId))

/** Where a mini program's card or link leads in messengers that can't open it. */
export const shopPage = () => `${settings.sites[0]}/shop.html`

/** A page of the mini program as a card in a chat; `path` with its query, as in "/pages/index/index/index?target=1". */
export const miniProgramCard = (title: string, picture: string, path: string): ShareMessage => ({
  type: 'miniProgram',
  title,
  thumbs: [picture],
  miniProgram: { id: settings.miniProgramId, path, webUrl: shopPage(), type: 0 },
})
