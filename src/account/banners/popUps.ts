import { shallowRef } from 'vue'
import { useInSight } from '@/core/screens/layer'
import { sameId, type Id } from '@/core/values/record'
import { latest } from '@/core/servers/requests'
import { stored, storedText } from '@/core/phone/stored'
import { formatDate } from '@/core/values/time'
import type { Banner } from './api'

interface Seen {
  bannerId?: Id
  /** the day, of those shown once a day */
  severDate?: string
}

const keys = (once: string, daily: string, closed: string) =>
  ({ once: stored<Seen[]>(once, 'phone'), daily: stored<Seen[]>(daily, 'phone'), closed: stored<Seen[]>(closed, 'phone') })

/** What each screen remembers of its pop-ups. */
const memory = {
  ucenter: keys('popUpFrequencyItem1', 'popUpFrequencyItem2', 'closePopupItem'),
  homePage: keys('popUpFrequencyItem3', 'popUpFrequencyItem4', 'closePopupItem'),
  classificationView: keys('popUpFrequencyItem3Course', 'popUpFrequencyItem4Course', 'closePopCourse'),
}
export type PopUpScreen = keyof typeof memory

/** the day on which home page or personal centre last showed a pop-up */
const lastDay = storedText('dialogServerDate', 'phone')
const today = () => formatDate(new Date(), 'yyyy-MM-dd')

/** Home page and personal centre show their greetings only with the first pop-up of a day. */
export const hasPoppedUpToday = () => lastDay.get() === today()
export const notePopUp = () => lastDay.set(today())

/** Those of a list that are due now. All that may not come every time count as seen from now on. */
export function duePopUps(screen: PopUpScreen, list: Banner[]): Banner[] {
  const { once, daily, closed } = memory[screen]
  const severDate = today()
  const has = (seen: Seen[] | undefined, { bannerId }: Banner, day?: string) =>
    Boolean(seen?.some((one) => sameId(one.bannerId, bannerId) && one.severDate === day))

  const limited = list.filter((one) => one.popUpFrequency && one.closePopup === 0)
  const over = limited.filter((one) => has(once.get(), one) || has(daily.get(), one, severDate))

  const ofOnce = limited.filter((one) => one.popUpFrequency === 1).map(({ bannerId }) => ({ bannerId }))
  const ofToday = limited.filter((one) => one.popUpFrequency === 2).map(({ bannerId }) => ({ bannerId, severDate }))
  if (ofOnce.length) once.set(ofOnce)
  if (ofToday.length) daily.set(ofToday)

  return list.filter((one) => !over.includes(one) && !has(closed.get(), one))
}

/** A pop-up that was tapped and may not come back. */
export function closeForGood(screen: PopUpScreen, { bannerId }: Banner) {
  const { closed } = memory[screen]
  closed.set([...(closed.get() ?? []), { bannerId }])
}

/** The pop-ups over a screen. What `offer` is given is shown, and counts as seen, while the screen is in front. */
export function usePopUps(screen: PopUpScreen) {
  const inSight = useInSight()
  const popUps = shallowRef<Banner[]>([])
  const shown = shallowRef(false)

  const inTime = latest(async (found: Banner[]) => {
    await inSight()
    return found
  })
  /** True when something is due. */
  async function offer(found: Banner[]): Promise<boolean> {
    const newest = await inTime(found)
    if (!newest) return false
    popUps.value = duePopUps(screen, newest)
    return (shown.value = popUps.value.length > 0)
  }
  return { popUps, shown, offer }
}
