import type { ReceivingBody } from '../../src/address/receiving/api'
import type { World } from '../world'
import { people } from '../world/people'
import { receiving } from '../world/receiving'
import { regions } from '../world/regions'
import { Bare, Refusal, type Ask, type Answers } from './answer'

/** A region by its names; the codes come from the world. */
function named(world: World, { province, city, area = '' }: ReceivingBody) {
  const found = regions(world).locate(province + city + area)
  if (found.province?.regionName !== province || found.city?.regionName !== city) throw new Refusal('E001', '收货地区不正确')
  return {
    province, city, area,
    provinceCode: found.province.regionCode, cityCode: found.city.regionCode, areaCode: found.area?.regionCode ?? '',
  }
}

function bindReceiving({ world, peopleId, body, header }: Ask, activityId?: string) {
  const form = body as ReceivingBody
  if (!receiving(world).useToken(header('AccessToken'))) throw new Refusal('E001', '请勿重复提交')
  if (!form.receiver || !/^1\d{10}$/.test(form.phone) || !form.address) throw new Refusal('E001', '收货信息不完整')
  const { receiver, phone, address } = form
  const id = Number(form.id) || peopleId
  receiving(world).set(peopleId, { id, receiver, phone, address, ...named(world, form) }, activityId)
  return new Bare({ code: '200', message: '保存成功', data: null })
}

export const address: Answers = {
  'GET /region/list/all': ({ world }) => regions(world).tree,
  'GET /region/provinceList': ({ world }) => regions(world).below(),
  'GET /region/cityList': ({ world, query }) => regions(world).below(query.regionCode),
  'GET /region/areaList': ({ world, query }) => regions(world).below(query.regionCode),

  'GET /api/user/createToken': ({ world }) => receiving(world).newToken(),
  'GET /api/user/getReceiving': ({ world, peopleId, query }) => receiving(world).of(peopleId, query.activityId),
  'POST /api/user/bindReceiving': (ask) => bindReceiving(ask, (ask.body as ReceivingBody).activityId),
  'POST /api/orchardGame/addReceiverInfo': (ask) => bindReceiving(ask, 'gameOrchard'),
  'GET /api/user/idInfo': ({ world, peopleId }) => {
    const { identity } = people(world).get(peopleId)
    return { idAuth: identity !== null, realName: null, idType: null, idNo: null, ...identity }
  },
}
