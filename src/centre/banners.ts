import { imageUrl } from '@/core/servers/settings'
import { $tool } from '@/core/screens/tool'
import { fetchBanners, fetchPopUps, hasPoppedUpToday, plainBanner, type Banner } from '@/account'
import { siteLink } from '@/ui/share/api'
import { fetchActivities, fetchCarousel, fetchPopUpPictures, type Activity } from './api'

/** Some banners mean a screen by their name. */
const screens: Partial<Record<string, string>> = {
  rozi: 'yueEnjoy', 福利: 'upgradeWelfare', 填地址: 'upgradeWelfare', '2021年度账单': 'yearEndSummary',
}
function leadingHere(banner: Banner, id?: Activity['id']): Banner {
  const screen = screens[banner.name]
  return screen ? { ...banner, hrefUrl: siteLink(`/${screen}`, { id }) } : banner
}

function ofActivity({ id, category, isLottery }: Activity): Banner[] {
  const named = (name: string, path: string, activityId?: Activity['id']) => [leadingHere({ ...plainBanner(imageUrl(path)), name }, activityId)]
  if (category === 1) return named('抽奖', 'newIcon/newwalfare-banner1_1.png')
  if (category === 3) return named('抽奖', 'newIcon/walfare-banner1_2.jpeg')
  if (category !== 2) return []
  if (isLottery === 1) return named('填地址', 'newIcon/wellBeing2.jpeg', id)
  return named('福利', isLottery === 0 ? 'newIcon/wellBeing3.jpeg' : 'newIcon/newwellBeing1.jpeg')
}

/** The banners in the middle of the personal centre. */
export async function fetchCentreBanners(): Promise<Banner[]> {
  const [zones, activities, carousel] = await Promise.all([
    fetchBanners(3),
    fetchActivities().then((found) => found.flatMap(ofActivity)),
    fetchCarousel().catch((error): string[] => {
      $tool.showFailure(error)
      return []
    }),
  ])
  return [...zones.map((one) => leadingHere(one)), ...activities, ...carousel.map(plainBanner)]
}

/** What may pop up; greetings only with the first pop-up of a day. */
export async function fetchCentrePopUps(): Promise<Banner[]> {
  const greetings = async () => (hasPoppedUpToday() ? [] : (await fetchPopUpPictures()).map(plainBanner))
  return (await Promise.all([fetchPopUps(12), greetings()])).flat().map((one) => leadingHere(one))
}
