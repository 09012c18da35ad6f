import { imageUrl, settings } from '@/core/servers/settings'
import { updateShare } from '@/core/phone/share'

/** The address at which the buyers of a member look up their orders. */
export const lookupLink = (peopleId: number | string) => `${settings.sites[0]}/query?peopleId=${peopleId}`

/** What a screen shares with others: the way to their own orders. */
export const shareLookup = (peopleId: number | string) =>
  updateShare({
    title: 'Velmora订单查询', content: '', href: lookupLink(peopleId), thumbs: [imageUrl('newIcon/new_applyIcon1.png')],
  })
