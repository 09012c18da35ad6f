import { toQuery } from '@/core/servers/http'
import { settings } from '@/core/servers/settings'

/** The address at which somebody orders from the member who invites them; the time is in whole seconds. */
export const inviteLink = (peopleId: string, now = Date.now()) =>
  `${settings.sites[0]}/goodsImport?${toQuery({ peopleId, dateTime: Math.floor(now / 1000) * 1000 })}`

/** The inviting member as a link has them: some messengers make a blank of the "+" in it. */
export const invitedBy = (peopleId = '') => peopleId.replaceAll(' ', '+')
