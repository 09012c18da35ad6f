import { computed, shallowReactive, watch } from 'vue'
import { followChanges, tellChange, type Change } from '@/core/screens/changes'
import { latest } from '@/core/servers/requests'
import { loginNumber, readUser } from '@/core/servers/session'
import { countAnnouncements, countApplications, countNotices } from './counts/api'

/** What waits for the member; the badge of the message tab is always the sum. */
export const unread = shallowReactive({ applications: 0, announcements: 0, notices: 0, noticesAsOf: 0 })
export const totalUnread = computed(() => unread.applications + unread.announcements + unread.notices)
watch(loginNumber, () => Object.assign(unread, { applications: 0, announcements: 0, notices: 0 }), { flush: 'sync' })

type Kind = Exclude<keyof typeof unread, 'noticesAsOf'>
const counts: Record<Kind, () => Promise<number | undefined>> = {
  applications: latest(countApplications),
  announcements: latest(countAnnouncements),
  notices: latest(async () => {
    const peopleId = readUser()?.peopleId
    return peopleId ? countNotices(peopleId) : undefined
  }),
}

/** Counts one kind anew; where that fails, the old number stands. */
export async function recount(kind: Kind) {
  const login = loginNumber.value
  const now = Date.now()
  const found = await counts[kind]()
  if (found === undefined || login !== loginNumber.value) return
  if (kind === 'notices') unread.noticesAsOf = now
  unread[kind] = found
}

/** Much of what a member does is answered by a message. Refunds and claims are told with their orders. */
export const answered: Change['kind'][] = ['order', 'customerOrder', 'application']
followChanges(answered, async () => {
  const before = unread.notices
  await recountUnread(['notices'])
  if (unread.notices > before) tellChange('notice')
})

export const recountUnread = (kinds: Kind[] = ['applications', 'announcements', 'notices']) => Promise.allSettled(kinds.map(recount))
