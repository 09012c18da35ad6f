import { $http } from '@/core/http'
import { miniProgramPath, openBanner } from '@/core/links'
import { router } from '@/core/router'
import { imageUrl } from '@/core/settings'
import { $tool } from '@/core/tool'
import { fetchBanners, fetchPopUps, hasPoppedUpToday, plainBanner, type Banner } from '@/account'

interface Activity {
  id: number
  /** 1 and 3 lucky draws, 2 gifts */
  category: number
  /** 1: a gift was won and waits for an address */
  isLottery?: 0 | 1 | null
}

interface CentreBanner extends Banner {
  /** the activity whose gift waits for an address */
  activityId?: number
}

function ofActivity({ id, category, isLottery }: Activity): CentreBanner[] {
  const named = (name: string, path: string, activityId?: number) => [{ ...plainBanner(imageUrl(path)), name, activityId }]
  if (category === 1) return named('抽奖', 'newIcon/newwalfare-banner1_1.png')
  if (category === 3) return named('抽奖', 'newIcon/walfare-banner1_2.jpeg')
  if (category !== 2) return []
  if (isLottery === 1) return named('填地址', 'newIcon/wellBeing2.jpeg', id)
  return named('福利', isLottery === 0 ? 'newIcon/wellBeing3.jpeg' : 'newIcon/newwellBeing1.jpeg')
}

const pictures = async (path: string) => ((await $http.get<string[] | null>(path)).data ?? []).map(plainBanner)

/** The banners in the middle of the personal centre. */
export async function fetchCentreBanners(): Promise<CentreBanner[]> {
  const [zones, activities, carousel] = await Promise.all([
    fetchBanners(3),
    $http.get<Activity[] | null>('/api/activity/list').then(({ data }) => (data ?? []).flatMap(ofActivity)),
    pictures('/api/user/getCarouselImageUrl').catch((error): Banner[] => {
      $tool.showFailure(error)
      return []
    }),
  ])
  return [...zones, ...activities, ...carousel]
}

/** What may pop up; greetings only with the first pop-up of a day. */
export async function fetchCentrePopUps(): Promise<Banner[]> {
  const lists = await Promise.all([fetchPopUps(12), hasPoppedUpToday() ? [] : pictures('/api/user/getPopImageUrl')])
  return lists.flat()
}

/** Some banners mean a screen by their name. */
const screens: Partial<Record<string, string>> = {
  rozi: 'yueEnjoy', 福利: 'upgradeWelfare', 填地址: 'upgradeWelfare', '2021年度账单': 'yearEndSummary',
}

/** The page of the mini program that a banner leads to, if any. */
export const launchedBy = ({ name, hrefUrl }: Banner) => (screens[name] ? '' : miniProgramPath(hrefUrl))

export async function openCentreBanner({ name, hrefUrl, activityId }: CentreBanner) {
  const screen = screens[name]
  if (screen) await router.push({ name: screen, query: { id: activityId } })
  else if (hrefUrl) await openBanner(hrefUrl)
}
