import type { Sent } from '../../src/core/values/record'
import type { Home, Referrer } from '../../src/membership/applying/entry/api'
import type { Application as Shown } from '../../src/membership/applying/filed/api'
import type { PromoteImages, TrialApplication } from '../../src/membership/applying/proofs/api'
import { applications, deadlineOf, isWithApplicant, type Application } from '../world/applications'
import { monthAndDay, stamp } from '../world/calendar'
import { codes } from '../world/codes'
import { deposit, fee } from '../world/deposits'
import { homes } from '../world/homes'
import { place } from '../world/money'
import { room } from '../world'
import { people, root } from '../world/people'
import { userRecord } from '../world/people/userRecord'
import { portrait } from '../world/pictures'
import { promotion } from '../world/promotion'
import { regions } from '../world/regions'
import { uploads } from '../world/uploads'
import { inconvenient, Refusal, said, type Ask } from './answer'
import { browserFields } from './paymentFields'

/** What the forms send. */
interface Filled {
  id?: string
  nickName: string
  weixinNo?: string
  phone: string
  verificationCode: string
  realName?: string
  idType?: string
  idNo?: string
  province: string
  city: string
  area: string
  address: string
  referenceId: string
  transferImageUrl?: string
}

const isStored = ({ world }: Ask, address?: string) => [...uploads(world).keys()].some((key) => address?.endsWith(key))

/** Takes a form over: who somebody is becomes known with it. */
function fillIn(ask: Ask, needs: { identity?: boolean } = {}): Application {
  const { world, peopleId } = ask
  const filled = ask.body as Filled
  const one = applications(world).toFillIn(peopleId)
  if (filled.id !== one.id) throw new Refusal('E001', '申请不存在')
  if (!filled.nickName || !filled.address) throw new Refusal('E001', '资料不完整')
  const { province, city, area } = regions(world).locate(filled.province + filled.city + (filled.area ?? ''))
  if (province?.regionName !== filled.province || city?.regionName !== filled.city || (filled.area ?? '') !== (area?.regionName ?? '')) throw new Refusal('E001', '省市区不正确')
  const referrer = people(world).find(filled.referenceId)
  if (!referrer?.level) throw new Refusal('E001', '推荐人不存在')
  if (one.parentId !== root && !people(world).isOfTeam(referrer, one.parentId)) throw new Refusal('E001', '推荐人不是该团队的成员')
  if (needs.identity && !(filled.realName && filled.idType && filled.idNo)) throw new Refusal('E001', '身份信息不完整')
  const identity = { realName: filled.realName!, idType: Number(filled.idType), idNo: filled.idNo! }
  // whoever corrects the form needn't wait for another code
  if (needs.identity) people(world).checkIdentity(peopleId, identity)
  codes(world).use('phone', filled.phone, filled.verificationCode)
  people(world).bindPhone(peopleId, filled.phone)

  const person = people(world).get(peopleId)
  Object.assign(person, { nickName: filled.nickName, weixinNo: filled.weixinNo || person.weixinNo, referrerId: Number(filled.referenceId) })
  if (needs.identity) people(world).identify(peopleId, identity)
  homes(world).set(peopleId, {
    province: province.regionName, city: city.regionName, area: area?.regionName ?? '',
    provinceCode: province.regionCode, cityCode: city.regionCode, areaCode: area?.regionCode ?? '', address: filled.address,
  })
  return one
}

/** Ways in that cost nothing, or less, are for those who were invited by them. */
function checkWay({ world, peopleId }: Ask, presetEntryType: number) {
  if (applications(world).toFillIn(peopleId).presetEntryType !== presetEntryType) throw new Refusal('E001', '您没有受邀从该通道入驻，请返回首页重新申请')
}

const usedCodes = room(() => new Set<string>())

const noTrial = { friendPromoteImageUrl: null, buildGroupImageUrl: null, groupPromoteImageUrl: null, auditStatus: null, refuseReason: null }

/** Some forms let somebody in as soon as they are sent. */
const enter = (ask: Ask, one: Application, entryType: number) => applications(ask.world).join(Object.assign(one, { entryType, applyTime: stamp(ask.world.now()) }))

/** The fee lets somebody in as soon as it is paid. */
function feeOf({ world, peopleId }: Ask, one: Application) {
  // who was turned down by another way still pays what the invitation said; a trial leads to the fee
  const byDeposit = one.byDeposit && one.entryType !== 6
  return browserFields(place(world, {
    peopleId, way: 'messenger', things: [one], ...(byDeposit ? { amount: deposit, goodsDesc: '入驻保证金' } : { amount: fee, goodsDesc: '入驻服务费' }),
    // whoever pays has come in by that, however they were invited
    book: () => applications(world).join(Object.assign(one, { entryType: byDeposit ? 10 : 1 })),
  }))
}

/** What whoever asks may do with an application: the applicant before it is filed, the member whom it reaches after. */
function mayDecide({ peopleId }: Ask, one: Application) {
  const isTheirTurn = peopleId === one.peopleId ? isWithApplicant(one) : peopleId === one.parentId && one.state === 'filed'
  return { commitFlag: isTheirTurn ? 1 : 0, payFlag: isTheirTurn ? 1 : 0, refuseFlag: isTheirTurn && peopleId !== one.peopleId ? 1 : 0 }
}
function decided(ask: Ask, flag: keyof ReturnType<typeof mayDecide>) {
  const one = applications(ask.world).get((ask.body as Filled).id)
  if (!mayDecide(ask, one)[flag]) throw new Refusal('E001', '该申请已处理')
  return one
}

export const applicationCalls = inconvenient({
  /** the messenger tells who somebody is, once for each code */
  'POST /wx/refreshInfo'({ world, peopleId, body }) {
    const { code } = body as { code?: string }
    if (!code || usedCodes(world).has(code)) throw new Refusal('E001', '授权已失效')
    usedCodes(world).add(code)
    Object.assign(people(world).get(peopleId), { nickName: '晨光果园', headImageUrl: portrait('晨光果园', peopleId) })
  },
  'GET /api/user/info'({ world, peopleId }): Sent<Home> {
    const { nickName, phone } = people(world).get(peopleId)
    return { nickName, phone, province: null, city: null, area: null, ...homes(world).get(peopleId) }
  },
  // whom a distributor brings in says how they met
  'GET /api/user/getUserIdentity': ({ world, query }) => (people(world).get(query.peopleId).level === 2 ? 1 : 0),
  'GET /api/user/referenceInfo'({ world, peopleId }): Sent<Referrer> | null {
    const referrer = people(world).find(people(world).get(peopleId).referrerId ?? undefined)
    return referrer ? { headImageUrl: referrer.headImageUrl, nickName: referrer.nickName, peopleId: referrer.peopleId, phone: referrer.phone } : null
  },

  'POST /api/peopleApply/place': (ask) => feeOf(ask, (ask.body as Filled).nickName === undefined ? decided(ask, 'payFlag') : fillIn(ask)),
  'POST /api/peopleApply/promote2Pay'(ask) {
    const one = applications(ask.world).of(ask.peopleId)
    if (!one || !people(ask.world).get(ask.peopleId).isPromoteApply) throw new Refusal('E001', '您不在试用期')
    return feeOf(ask, one)
  },
  'POST /api/peopleApply/addImage'(ask) {
    const { nickName, transferImageUrl = '' } = ask.body as Filled
    const { file } = applications(ask.world)
    if (nickName !== undefined) {
      if (!isStored(ask, transferImageUrl)) throw new Refusal('E001', '请上传残疾人证')
      const one = fillIn(ask, { identity: true })
      file(one, { entryType: 5, transferImageUrl })
      return said(`提交成功，${monthAndDay(deadlineOf(one))}前会有结果`)
    }
    const one = decided(ask, 'commitFlag')
    if (one.peopleId === ask.peopleId) file(one, { entryType: 5, transferImageUrl })
    else Object.assign(one, { state: 'vouched', updateDate: stamp(ask.world.now()) })
    return said('提交成功')
  },
  'POST /api/peopleApply/promote'(ask) {
    const trial = applications(ask.world).of(ask.peopleId)?.trial
    // they were told so when they cancelled it, and their distributor when they refused
    if (trial?.auditStatus === 3) throw new Refusal('E001', '您已不能再申请试用，请从338入驻通道或残疾人绿色通道申请')
    enter(ask, fillIn(ask, { identity: true }), 6)
    return said('申请成功，试用期30天')
  },
  'POST /api/peopleApply/giftBagPromote'(ask) {
    checkWay(ask, 7)
    enter(ask, fillIn(ask), 7)
  },

  'GET /api/peopleApply/yearCard/status': ({ world, peopleId }) =>
    ({ filed: 1, vouched: 1, passed: 2 } as Partial<Record<string, number>>)[applications(world).of(peopleId)?.state ?? ''] ?? 0,
  'POST /api/peopleApply/yearCard/save'(ask) {
    checkWay(ask, 8)
    const one = fillIn(ask, { identity: true })
    applications(ask.world).file(one, { entryType: 8 })
    return said(`提交成功，请联系推荐人在${monthAndDay(deadlineOf(one))}前激活`)
  },
  'POST /api/peopleApply/yearCard/open'({ world, peopleId }) {
    const one = applications(world).of(peopleId)
    if (one?.state !== 'passed') throw new Refusal('E001', '您的掌柜尚未激活')
    applications(world).join(one)
  },

  'GET /api/peopleApply/get'(ask): Sent<Shown> {
    const { world, query } = ask
    const one = applications(world).get(query.id)
    const person = people(world).get(one.peopleId)
    const [referrer, parent] = [person.referrerId, one.parentId].map((id) => people(world).find(id ?? undefined))
    const { realName, idType, idNo } = person.identity ?? {}
    if (![one.peopleId, one.parentId].includes(ask.peopleId) && people(world).get(ask.peopleId).level !== 1) throw new Refusal('E005', '您无权查看该申请')
    return {
      id: one.id, peopleId: person.peopleId, nickName: person.nickName, weixinNo: person.weixinNo, phone: person.phone,
      realName, idType, idNo, province: null, city: null, area: null, address: null, ...homes(world).get(one.peopleId),
      referenceId: referrer?.peopleId, referenceNickName: referrer?.nickName, parentId: parent?.peopleId, parentNickName: parent?.nickName,
      applyTime: one.applyTime, commitStatus: isWithApplicant(one) ? 0 : one.state === 'filed' ? 1 : 2, commitTime: one.commitTime,
      transferImageUrl: one.transferImageUrl, ...mayDecide(ask, one),
    }
  },

  'GET /api/peopleApply/queryForPromote'({ world, peopleId }): Sent<TrialApplication> {
    const one = applications(world).of(peopleId)
    return { ...userRecord(world, peopleId), ...(one?.trial ?? noTrial), id: one?.id ?? null }
  },
  'POST /api/peopleApply/uploadFilesForPromote'(ask) {
    const { friendPromoteImageUrl, buildGroupImageUrl, groupPromoteImageUrl } = ask.body as PromoteImages
    const one = applications(ask.world).of(ask.peopleId)
    if (!one || !people(ask.world).get(ask.peopleId).isPromoteApply) throw new Refusal('E001', '您不在试用期')
    const sent = [friendPromoteImageUrl, buildGroupImageUrl, groupPromoteImageUrl]
    if (sent.some((images) => images.length > 50) || !sent.flat().length || !sent.flat().every((address) => isStored(ask, address))) throw new Refusal('E001', '请上传图片')
    Object.assign(one.trial, { friendPromoteImageUrl, buildGroupImageUrl, groupPromoteImageUrl, auditStatus: 1, refuseReason: '' })
    one.updateDate = stamp(ask.world.now())
    return said('提交成功')
  },
  'POST /api/peopleApply/cancel'({ world, peopleId, body }) {
    const one = applications(world).get((body as Filled).id)
    if (one.peopleId !== peopleId || !people(world).get(peopleId).isPromoteApply) throw new Refusal('E001', '无法取消入驻')
    applications(world).cancel(one)
  },

  'GET /api/assessment/getPromoteType': () => ({ required: true }),
  'POST /api/peopleApply/save'(ask) {
    const { world, peopleId } = ask
    const { helpNewAgentImgList: images, weixinNo } = ask.body as { helpNewAgentImgList: string[]; weixinNo: string }
    if (!weixinNo) throw new Refusal('E001', '请输入微信号')
    if (images.length < 3 || !images.every((address) => isStored(ask, address))) throw new Refusal('E001', '请上传帮助推荐入驻掌柜截图')
    applications(world).file(applications(world).toFillIn(peopleId), { entryType: 6, parentId: root })
    promotion(world).applyFromOutside(peopleId)
    return said('提交成功，请等待平台审核')
  },
})
