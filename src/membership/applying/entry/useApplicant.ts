import { computed, reactive, ref, watch } from 'vue'
import { applicationDraft, getCenter, replenishUser } from '@/account'
import { isWX } from '@/core/phone/device'
import { Failure } from '@/core/servers/http'
import { openUrl } from '@/core/phone/links'
import { text } from '@/core/values/record'
import { latest, useRecord } from '@/core/servers/requests'
import { tellChange } from '@/core/screens/changes'
import { keepsDraft } from '@/core/screens/entries'
import { router } from '@/core/screens/router'
import { onShown, useLater, useQuery, useVisible } from '@/core/screens/screen'
import { applying, readUser, type User } from '@/core/servers/session'
import { settings } from '@/core/servers/settings'
import { storedText } from '@/core/phone/stored'
import { $tool } from '@/core/screens/tool'
import { newState } from '../messengerName'
import { flat, knownOf, nobody, typedEarlier, type Applicant } from './applicant'
import { asksForSource, fetchHome, queryForPromote } from './api'
import type { Channel } from './channels'
import { plainId } from './checks'
import { useTyped } from './handover'

/** "1" once the messenger was asked who somebody is */
const isLoginCode = storedText('isLoginCode', 'login')

/** what completes the own record */
const told = [
  'peopleId', 'subId', 'nickName', 'weixinNo', 'headImageUrl', 'level', 'toApply', 'parentIdApply', 'toAgreement', 'toPromise',
  'toConfirmAgreement', 'toPay', 'toInfo', 'bindReceiving', 'applyId',
] as const

/** Whether there is still something to be filled in: not while it is under review, nor for members. */
const isOpen = (user?: User) => Boolean(user?.toApply) && user?.applyStatus !== 5

/** Somebody without a name is asked by the messenger whether it may tell theirs; the form doesn't wait for it. */
function askForName() {
  const user = readUser()
  const { messengerAuthorisation, messengerAppId, sites } = settings
  if (user?.nickName || user?.headImageUrl || isLoginCode.get() || !isWX() || !messengerAuthorisation || !messengerAppId) return
  isLoginCode.set('1')
  // whoever came by a link is applying, too: the answer is taken from nobody else
  applying.set('1')
  const back = encodeURIComponent(`${sites[0]}/home/ucenter`)
  const address = `${messengerAuthorisation}?appid=${messengerAppId}&redirect_uri=${back}&response_type=code&scope=snsapi_userinfo&state=${newState()}#wechat_redirect`
  // it follows from no answer to the screen before, which may arrive at this moment
  useLater()(0, () => void openUrl(address))
}

/**
 * What is known of the applicant, filled in: by an earlier visit, then by the server. What was typed stays, on the other
 * forms, too, and when the page is loaded anew.
 */
export function useApplicant({ asks, completedBy, home, named }: Channel) {
  if (named) askForName()

  keepsDraft()
  const form = reactive(nobody())
  /** as last filled in by somebody else than the member */
  const filled: Applicant = nobody()
  const isTyped = (key: keyof Applicant) => JSON.stringify(form[key]) !== JSON.stringify(filled[key])
  function fill(known: Partial<Applicant>) {
    for (const [key, value] of Object.entries(known) as [keyof Applicant, never][]) if (!isTyped(key)) form[key] = filled[key] = value
  }
  /** where the referrer is fixed, only the server names them */
  const own = ({ referenceId, ...known }: Partial<Applicant>) => (asks.source && referenceId ? { ...known, referenceId } : known)

  const handover = useTyped()
  const draft = applicationDraft.get() ?? {}
  handover.typed = { ...typedEarlier(draft), ...handover.typed }
  handover.proof ||= draft.proof ?? ''
  const goOn = () => void Object.assign(form, own(handover.typed))
  goOn()
  fill(own(knownOf(draft)))
  const isVisible = useVisible()
  const stopKeeping = watch([form, () => handover.proof], () => {
    // a late reply to a form that was left for another says nothing about that one
    if (!isVisible.value) return
    for (const key of Object.keys(form) as (keyof Applicant)[]) if (isTyped(key) || key in handover.typed) Object.assign(handover.typed, { [key]: form[key] })
    applicationDraft.set({ ...flat(form), idNo: '', typed: Object.keys(handover.typed).join(), proof: handover.proof })
  })

  const query = useQuery()
  const { record: completed, failure, load } = useRecord(() => {
    const user = readUser()
    const known = Object.fromEntries(told.map((key) => [key, query[key] ?? (text(user?.[key]) || undefined)]))
    return completedBy === 'queryForPromote' ? queryForPromote() : replenishUser(known)
  })
  watch(completed, (user) => {
    if (!user) return
    const { nickName, weixinNo, headImageUrl, phone, referenceId } = user
    fill(knownOf({ nickName, weixinNo, headImageUrl, phone, referenceId }))
    lookUpReferrer()
    if (!isOpen(user)) returning = leaveWhenOver()
    else wasOpen = true
  })
  if (home) watch(useRecord(fetchHome).record, (found) => found && fill(knownOf(found)))

  /** the referrer wants to know how they met */
  const isAsked = ref(false)
  const source = ref('0')
  const ask = latest(async (id: string) => Boolean(id) && asksForSource(id))
  let asking = Promise.resolve()
  function lookUpReferrer() {
    if (asks.source) asking = ask(plainId(form.referenceId)).then((is) => void (isAsked.value = is ?? isAsked.value), $tool.showFailure)
  }

  const user = computed(() => completed.value ?? readUser())

  function forget() {
    stopKeeping()
    applicationDraft.remove()
    useTyped.reset()
    tellChange('application')
  }

  /** The fee was paid, or another form was accepted: whoever comes back then must not apply or pay again. */
  async function leaveWhenOver() {
    const now = wasOpen && (await getCenter().catch(() => undefined))
    if (!now || isOpen(now)) return false
    forget()
    await router.replace('/')
    return true
  }
  let wasOpen = isOpen(readUser())
  let returning = Promise.resolve(false)
  onShown(({ first }) => {
    if (first) return
    // another form may have been filled in further
    const { referenceId } = form
    goOn()
    if (form.referenceId !== referenceId) lookUpReferrer()
    returning = leaveWhenOver()
  })

  return {
    form,
    user,
    isAsked,
    source,
    lookUpReferrer,
    /** what a link said of the applicant, for the other forms */
    given: computed(() => Object.fromEntries(told.filter((key) => query[key]).map((key) => [key, query[key]]))),
    /** Asks again for the record where it is missing; rejects when nothing can be sent without it. */
    async complete() {
      if (await returning) throw new Failure({})
      if (!completed.value) await load()
      if (failure.value && !form.referenceId) throw failure.value
    },
    /** what is sent, once it is known whether the source belongs to it */
    async entry() {
      await asking
      return { ...flat(form), id: user.value?.applyId || query.applyId || '', entrySource: isAsked.value ? source.value : '' }
    },
    /** The application was placed; `forGood` where nothing of it can be needed again. */
    placed(forGood: boolean) {
      applying.remove()
      isLoginCode.remove()
      if (forGood) forget()
    },
  }
}
