import type { Id } from '@/core/values/record'
import { secured } from '@/core/servers/settings'
import { updateShare } from '@/core/phone/share'
import { activityPoster, posterDay } from '@/ui/share/activityPoster'
import { getLinkCode, siteLink } from '@/ui/share/api'
import type { ActivityDetail } from '../api'

/** Where friends join a draw. The misspelt key is what the links have always carried. */
export const drawLink = (path: string, id: Id | undefined, activityName: string, sharer?: Id) =>
  siteLink(path, { id, activityName, sharePropleId: sharer })

export const shareDraw = ({ activityName, shareTitle, shareContent, shareIconUrl }: ActivityDetail, href: string) =>
  updateShare({ title: shareTitle || activityName, content: shareContent, href, thumbs: [secured(shareIconUrl)] })

export const drawPoster = async ({ startTime, endTime, shareImageUrl }: ActivityDetail, link: string) =>
  activityPoster({
    code: await getLinkCode(link),
    period: `${posterDay(startTime)}-${posterDay(endTime)}`,
    colors: ['#F43405', '#FF8717'],
    call: '扫描二维码参加活动 ➤',
    above: [{ picture: secured(shareImageUrl), at: [0, 0], size: [620, 867], cover: true }],
  })
