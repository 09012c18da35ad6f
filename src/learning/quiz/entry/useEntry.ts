import { computed, ref, shallowRef } from 'vue'
import { fetchActivity, fetchSharer } from '@/activity'
import { Failure } from '@/core/servers/http'
import type { Id } from '@/core/values/record'
import { useRecord } from '@/core/servers/requests'
import { $tool } from '@/core/screens/tool'
import { countFruitCards, fetchOwnRanking, hasOpenPaper, validate, type OwnRanking } from '../api'
import { readUser } from '@/core/servers/session'

/** Through whose link the player counts as come: a given one, their own, or whoever the server knows. */
async function inviterOf(activityId: Id, given: string | undefined): Promise<Id | undefined> {
  const user = readUser()
  // the server wants to be told also where there is none
  if (!user) return given ?? 'undefined'
  if (given && given !== 'undefined') return given
  return user.level ? user.peopleId : fetchSharer(activityId)
}

/** Whether the member may play, and what the quiz looks like to them. */
export function useEntry(activityId: Id, invitedBy: string | undefined) {
  /** The server has said no; "phone" and "login" can be mended. */
  const locked = ref<'phone' | 'login' | 'refused'>()
  const isAskingPhone = ref(false)
  const own = shallowRef<OwnRanking>()
  const isOpen = ref(false)
  const cards = ref<number>()
  const sharer = ref<Id>()

  async function mayPlay(): Promise<boolean> {
    try {
      await validate(activityId, await inviterOf(activityId, invitedBy))
      locked.value = undefined
      isAskingPhone.value = false
    } catch (failure) {
      // without an answer nobody has said no
      if (!(failure instanceof Failure) || failure.noReply || !failure.code) throw failure
      locked.value = failure.code === 'E002' ? 'phone' : failure.code === '401' ? 'login' : 'refused'
      isAskingPhone.value = locked.value === 'phone'
      if (locked.value === 'refused') $tool.showFailure(failure)
    }
    return !locked.value
  }


  /** Must be known before the first tap: whoever begins anew gives an open paper up. */
  const mayGoOn = () =>
    hasOpenPaper(activityId).catch((failure) => {
      if (!(failure instanceof Failure) || failure.noReply) throw failure
      return false
    })

  /** false: not for them, or not yet */
  const loaded = useRecord(async () => {
    if (!activityId) return false
    if (!(await mayPlay())) return false
    fetchOwnRanking(activityId).then((found) => (own.value = found), $tool.showFailure)
    countFruitCards().then((found) => (cards.value = found), $tool.showFailure)
    const [found, inviter, isBegun] = await Promise.all([fetchActivity(activityId), fetchSharer(activityId), mayGoOn()])
    sharer.value = inviter
    isOpen.value = isBegun
    return found
  })

  return {
    locked, isAskingPhone, own, isOpen, cards, sharer, loaded,
    activity: computed(() => loaded.record.value || undefined),
    /** Does what only players may; who can still become one is asked for a phone. */
    ifAllowed(go: () => unknown) {
      if (!locked.value) void go()
      else if (locked.value !== 'refused') isAskingPhone.value = true
    },
  }
}
