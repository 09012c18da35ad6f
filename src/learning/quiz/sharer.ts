import { fetchSharer } from '@/activity'
import type { Id } from '@/core/values/record'
import { readUser } from '@/core/servers/session'
import { siteLink } from '@/ui/share/api'

/** Who invites: the member, or for somebody without a level whoever has invited them. */
export async function findSharer(activityId: Id): Promise<Id> {
  const user = readUser()
  return user?.level ? user.peopleId : fetchSharer(activityId)
}

/** The web address of a quiz, as links and codes carry it. */
export const quizLink = (id: Id, sharePeopleId: Id) => siteLink('/answers', { id, sharePeopleId })
