import { knownUser } from '@/account'
import { fetchSharer } from '@/activity'
import type { Id } from '@/core/values/record'
import { token } from '@/core/servers/session'
import { siteLink } from '@/ui/share/api'

/** Who plays; nothing for a visitor. */
export const findPlayer = async () => (token.get() ? knownUser().catch(() => undefined) : undefined)

/** Who invites: the member, or for somebody without a level whoever has invited them. */
export async function findSharer(activityId: Id): Promise<Id> {
  const user = await findPlayer()
  return user?.level ? user.peopleId : fetchSharer(activityId)
}

/** The web address of a quiz, as links and codes carry it. */
export const quizLink = (id: Id, sharePeopleId: Id) => siteLink('/answers', { id, sharePeopleId })
