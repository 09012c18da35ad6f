import { goods } from '../world/goods'
import { hostOf, inviteesOf, priceShopOrder, saveShopOrder, sealId, shopGoods, type ShopRequest } from '../world/memberShop'
import { people } from '../world/people'
import { inconvenient, page, Refusal, visitor } from './answer'

/** The shop of those who were invited: nobody needs an account to order there. */
export const memberShop = inconvenient({
  'GET /api/cheerful/goods/list': visitor(({ world }) => shopGoods(world)),
  'GET /api/cheerful/agent/info': visitor(({ world, query }) => hostOf(world, query.peopleIdEncryption)),
  'POST /api/cheerful/order/list': visitor(({ world, body }) => priceShopOrder(world, body as ShopRequest)),
  'POST /api/cheerful/order/save': visitor(({ world, body }) => saveShopOrder(world, body as ShopRequest)),
  'GET /api/goods/detailImage': visitor(({ world, query }) => {
    const { goodsExplosivesImageUrl, goodsImageUrl } = goods(world).get(query.goodsId)
    return { data: [goodsExplosivesImageUrl, goodsImageUrl] }
  }),

  /** whoever orders enough by it becomes a member */
  'GET /api/cheerful/encryption'({ world, peopleId }) {
    if (people(world).get(peopleId).isPromoteApply) throw new Refusal('E001', '试用会员暂不能邀约掌柜')
    return sealId(peopleId)
  },
  'GET /api/cheerful/invitation/list'({ world, peopleId, query }) {
    const all = inviteesOf(world, peopleId)
    return { total: all.length, data: page(all, query) }
  },
})
