import type { ProfileBody } from '../../src/address/profile/api'
import type { Identity } from '../../src/address/identity/identity'
import type { ReceivingBody } from '../../src/address/receiving/api'
import { room, type World } from '../world'
import { agreements } from '../world/agreements'
import { homes } from '../world/homes'
import { cards } from '../world/money'
import { people } from '../world/people'
import { isSameNumber } from '../world/people/identity'
import { receiving } from '../world/receiving'
import { regions, type Region } from '../world/regions'
import { checkGift, isGift } from '../world/welfare'
import { Bare, Refusal, visitor, type Ask, type Answers } from './answer'

/** A region by its names; the codes come from the world. */
function named(world: World, { province, city, area = '' }: Pick<ReceivingBody, 'province' | 'city' | 'area'>) {
  const found = regions(world).locate(province + city + area)
  if (found.province?.regionName !== province || found.city?.regionName !== city) throw new Refusal('E001', '收货地区不正确')
  return {
    province, city, area,
    provinceCode: found.province.regionCode, cityCode: found.city.regionCode, areaCode: found.area?.regionCode ?? '',
  }
}

function bindReceiving({ world, peopleId, body, header }: Ask, activityId?: string) {
  const form = body as ReceivingBody
  if (isGift(activityId)) checkGift(world, peopleId, Number(activityId))
  if (!receiving(world).useToken(header('AccessToken'))) throw new Refusal('E001', '请勿重复提交')
  if (!form.receiver || !/^1\d{10}$/.test(form.phone) || !form.address) throw new Refusal('E001', '收货信息不完整')
  const { receiver, phone, address } = form
  const id = Number(form.id) || peopleId
  receiving(world).set(peopleId, { id, receiver, phone, address, ...named(world, form) }, activityId)
  return said('保存成功')
}

/** Whose identity and receiving card were verified together, for the payouts of the promotion ledger. */
const certified = room(() => new Set<number>())

const said = (message: string) => new Bare({ code: '200', message, data: null })

/** Keeps who a member is and where they live. */
function keepProfile({ world, peopleId, body }: Ask) {
  const profile = body as ProfileBody
  identify(world, peopleId, profile)
  if (!profile.address) throw new Refusal('E001', '请输入详细地址')
  homes(world).set(peopleId, { ...named(world, profile), address: profile.address })
}

function identify(world: World, peopleId: number, { realName, idType, idNo }: Identity) {
  if (!realName || !idNo) throw new Refusal('E001', '身份信息不完整')
  people(world).identify(peopleId, { realName, idType: Number(idType), idNo })
}

/** Codes come as numbers here, and as text with an address. */
const numbered = (list: { regionName: string; regionCode: string; children?: Region[] }[]): object[] =>
  list.map(({ regionCode, children, ...one }) => ({ ...one, regionCode: Number(regionCode), ...(children && { children: numbered(children) }) }))

export const address: Answers = {
  'GET /region/list/all': visitor(({ world }) => numbered(regions(world).tree)),
  'GET /region/provinceList': ({ world }) => numbered(regions(world).below()),
  'GET /region/cityList': ({ world, query }) => numbered(regions(world).below(query.regionCode)),
  'GET /region/areaList': ({ world, query }) => numbered(regions(world).below(query.regionCode)),

  'GET /api/user/createToken': ({ world }) => receiving(world).newToken(),
  'GET /api/user/getReceiving': ({ world, peopleId, query }) => receiving(world).of(peopleId, query.activityId),
  'POST /api/user/bindReceiving': (ask) => bindReceiving(ask, (ask.body as ReceivingBody).activityId),
  'POST /api/orchardGame/addReceiverInfo': (ask) => bindReceiving(ask, 'gameOrchard'),
  'GET /api/user/idInfo': ({ world, peopleId }) => {
    const { identity } = people(world).get(peopleId)
    return { idAuth: identity !== null, realName: null, idType: null, idNo: null, ...identity }
  },
  'POST /api/user/idAuth': ({ world, peopleId, body }) => identify(world, peopleId, body as Identity),

  'GET /api/user/getInfo': ({ world, peopleId }) => {
    const { phone, weixinNo, identity } = people(world).get(peopleId)
    return { phone, weixinNo, ...identity, ...homes(world).get(peopleId) }
  },
  'POST /api/user/finishInfo'(ask) {
    keepProfile(ask)
    people(ask.world).get(ask.peopleId).steps.toInfo = false
    return said('资料已完善')
  },
  'POST /api/user/updateAgreement'(ask) {
    keepProfile(ask)
    agreements(ask.world).sign(ask.peopleId, 11)
    return said('提交成功')
  },

  'GET /api/standingBook/display': ({ world, peopleId }) => ({ auth: certified(world).has(peopleId) ? 1 : 0 }),
  async 'POST /api/standingBook/auth'({ world, peopleId, context }) {
    const { front, reverse, accountNo, realName, idNo } = await context.req.parseBody()
    const { identity } = people(world).get(peopleId)
    if (identity?.realName !== realName || !isSameNumber(identity?.idNo, String(idNo))) throw new Refusal('E001', '姓名与身份证号不一致')
    if (!cards(world).of(peopleId).some((one) => one.bankNo === accountNo)) throw new Refusal('E001', '收款账户不属于本人')
    if (![front, reverse].every((photo) => photo instanceof File && photo.size)) throw new Refusal('E001', '请上传身份证照片')
    certified(world).add(peopleId)
  },
}
