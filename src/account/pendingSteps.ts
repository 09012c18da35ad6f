import { wasLeft } from '@/core/screens/answers'
import { position } from '@/core/screens/places'
import { router } from '@/core/screens/router'
import { applying, rootAccount, type User } from '@/core/servers/session'
import { $tool } from '@/core/screens/tool'
import { isProfitShared } from './startApi'

/** The screens that send a member on to what is still to be done. */
type Screen = 'homePage' | 'homeGoods' | 'ucenter'

interface Step {
  /** the screen where it is done */
  opens: string
  due: (user: User, screen: Screen) => unknown
  /** who looks for it; after "last" nothing further is looked for */
  on: Partial<Record<Screen, 'more' | 'last'>>
  /** an application: a login that runs out meanwhile doesn't end it */
  applying?: true
}

const applies = (user: User) => user.toApply && user.parentIdApply !== rootAccount

const steps: Step[] = [
  { opens: 'enjoyApplysubmit', due: (user) => user.toApply && user.toPayApply, on: { homePage: 'last' }, applying: true },
  {
    opens: 'applySubmit',
    due: (user) => applies(user) && user.presetEntryType === 1 && !user.applyStatus,
    on: { homePage: 'more' },
    applying: true,
  },
  {
    // invited by the channel for disabled people: the ordinary form would ask them for a fee
    opens: 'applySubmitByhandicapped',
    due: (user) => applies(user) && user.presetEntryType === 5 && !user.applyStatus,
    on: { homePage: 'more' },
    applying: true,
  },
  {
    opens: 'applyByYearcard',
    due: (user, screen) =>
      applies(user) && user.presetEntryType === 8 && [2, 0, null, undefined].includes(user.applyStatus) &&
      !(screen === 'homePage' && user.level === 3),
    on: { homePage: 'more', homeGoods: 'more', ucenter: 'more' },
    applying: true,
  },
  { opens: 'totalApplysubmit', due: (user) => user.toApply && !applies(user), on: { homePage: 'more' } },
  { opens: 'bindPhone', due: (user) => user.toBind, on: { homePage: 'last', homeGoods: 'more', ucenter: 'more' } },
  { opens: 'platformState', due: (user) => user.toPromise, on: { homePage: 'last', homeGoods: 'last', ucenter: 'last' } },
  { opens: 'signedUserAgree', due: (user) => user.toAgreement, on: { homePage: 'last', homeGoods: 'last', ucenter: 'last' } },
]

/** What a screen opens for a member, in this order. */
export function pendingSteps(screen: Screen, user: User): Step[] {
  const due = steps.filter((one) => one.on[screen] && one.due(user, screen))
  const last = due.findIndex((one) => one.on[screen] === 'last')
  return last < 0 ? due : due.slice(0, last + 1)
}

/**
 * Leads the member to what stands between them and the app. The application screens find the record in `readUser()`.
 * Resolves to false when the screen should do nothing further for now.
 */
export async function followPendingSteps(screen: Screen, user: User): Promise<boolean> {
  if (user.applyStatus === 5 && screen !== 'homeGoods') {
    void $tool.showAlert('您的申请正在审核中，您的经销商稍后会联系您，帮您完成注册~', { title: '' })
    return false
  }
  const due = pendingSteps(screen, user)
  // they come with the next look at this screen
  if (due.length && wasLeft()) return false
  for (const step of due) {
    await (step.applying ? beginApplication(step.opens) : router.push({ name: step.opens }))
  }
  if (due.at(-1)?.on[screen] === 'last') return false
  if (user.toFundTrusteeship) void askForEntrustment()
  return true
}

/** It lasts until it is placed, or until the member backs out of it. */
async function beginApplication(screen: string) {
  applying.set('1')
  await router.push({ name: screen })
  const begunAt = position()
  const end = router.afterEach(() => {
    if (position() >= begunAt) return
    applying.remove()
    end()
  })
}

/** The fund entrustment is asked only of those whose payments are shared out. */
async function askForEntrustment() {
  try {
    if (await isProfitShared()) await router.push({ name: 'signedEntrustAgree' })
  } catch {
    // asked again with the next record
  }
}
