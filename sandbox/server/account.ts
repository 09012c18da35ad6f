import { applications, trialEndOf } from '../world/applications'
import { banners } from '../world/banners'
import { codes } from '../world/codes'
import { homes } from '../world/homes'
import { messages } from '../world/messages'
import { people } from '../world/people'
import { userRecord } from '../world/people/userRecord'
import { welfareOf } from '../world/welfare'
import { Refusal, visitor, type Answers } from './answer'

export const account: Answers = {
  'GET /api/user/getCenter': ({ world, peopleId }) => userRecord(world, peopleId),
  'POST /api/user/getCenterReplenish': ({ world, peopleId }) => ({
    ...userRecord(world, peopleId),
    realName: people(world).get(peopleId).identity?.realName ?? null,
    ...homes(world).get(peopleId),
  }),
  'GET /api/user/phone': ({ world, peopleId }) => people(world).get(peopleId).phone,
  'GET /api/user/permissions': ({ world, peopleId }) => {
    const { isPromoteApply, isPromotePayApply, level } = people(world).get(peopleId)
    return { isPromoteApply, isPromotePayApply, permissionBusinessCollege: level !== 1 }
  },
  'POST /api/user/bindPhone': ({ world, peopleId, body }) => {
    const { phone, verificationCode } = body as { phone: string; verificationCode: string }
    codes(world).use('phone', phone, verificationCode)
    people(world).bindPhone(peopleId, phone)
  },

  'POST /api/user/update': ({ world, peopleId, body }) => {
    const { nickName, headImageUrl } = body as { nickName: string; headImageUrl: string }
    if (!nickName.trim()) throw new Refusal('E001', '昵称不能为空')
    Object.assign(people(world).get(peopleId), { nickName, headImageUrl })
  },
  'POST /api/user/updateWeixinNo': ({ world, peopleId, body }) => {
    people(world).get(peopleId).weixinNo = (body as { weixinNo: string }).weixinNo
  },
  'GET /api/user/alipay/authorized': ({ world, peopleId }) => people(world).get(peopleId).alipay,
  'POST /api/app/alipay/binding': ({ world, peopleId, query }) => {
    if (!query.appAuthCode) throw new Refusal('E001', '授权码无效')
    people(world).get(peopleId).alipay = true
  },

  'GET /api/peopleApply/getExpireTimeForPromote': ({ world, peopleId }) => {
    const one = people(world).get(peopleId)
    if (!one.applyTime) throw new Refusal('E001', '您还不是会员')
    const proofs = applications(world).of(peopleId)?.trial
    return {
      isFirst: !proofs?.auditStatus, showButton: one.isPromoteApply,
      startDate: one.applyTime.slice(0, 10), endDate: trialEndOf(one),
    }
  },

  // shared out: the money of those whose distributor has a wallet
  'GET /api/user/profitSharing/permissions': ({ world, peopleId }) => ({
    hasPermissions: people(world).upwards(peopleId).some((one) => one.level === 2 && one.wallet === 3),
    type: people(world).get(peopleId).level === 2 ? 1 : 0, progress: people(world).get(peopleId).wallet,
  }),
  'GET /api/user/profitSharing/permissionsAll': ({ world, peopleId }) => {
    const { wallet, parentId } = people(world).get(peopleId)
    return { my: wallet, parent: people(world).find(parentId)?.wallet ?? 0 }
  },

  'GET /api/user/getLevelPriceDisplay': ({ world, peopleId }) => (people(world).get(peopleId).showLevelPrice ? 1 : 0),
  'POST /api/user/levelPriceDisplaySet': ({ world, peopleId, query }) => {
    people(world).get(peopleId).showLevelPrice = query.operationType === '1'
  },

  'GET /api/notice/list': ({ world }) => messages(world).notices,
  'GET /api/zoneBanner/fixedCopyList': ({ world, peopleId }) => messages(world).noticeBar(peopleId),
  // the monthly gift: once a month is counted, its banner says whether an address is wanted
  'GET /api/activity/list': ({ world, peopleId }) => {
    if (people(world).get(peopleId).level !== 2) return []
    const { gift, isReached } = welfareOf(world, peopleId)
    return gift ? [{ id: gift, category: 2, isLottery: isReached === null ? null : Number(isReached) }] : []
  },
  'GET /api/user/getPopImageUrl': () => [],
  'GET /api/user/getCarouselImageUrl': () => [],
  'GET /api/zoneBanner/pop': ({ world, query }) => banners(world).at(Number(query.showPosition)),
  'GET /api/zoneBanner/courseBannerList': ({ world, query }) => banners(world).at(Number(query.showPosition)),
  'GET /api/zoneBanner/bannerList': visitor(({ world, peopleId, query }) => banners(world).at(Number(query.showPosition), Boolean(people(world).find(peopleId)?.level))),
}
