import { banners } from '../world/banners'
import { goods } from '../world/goods'
import { picture } from '../world/pictures'
import { Refusal, type Answers } from './answer'

/** Cards, links and posters that lead into the mini program. Codes and links hold in plain text where they lead. */
export const sharing: Answers = {
  'POST /order/generateScheme'({ body }) {
    const { path, query } = body as { path: string; query: string }
    if (!path?.startsWith('/pages/')) throw new Refusal('E001', '小程序页面不存在')
    return `weixin://dl/business/?t=${Buffer.from(`${path}?${query}`).toString('base64url')}`
  },

  'GET /mainPush/mini/qrcode'({ query: { peopleId, page = 'pages/index/index/index', scene = `raId=${peopleId}` } }) {
    return picture(`code/${encodeURIComponent(`${page}?${scene}`)}.png`)
  },

  /** 1 the card of a member's shop, 3 its posters: what the home page's banners say, upright */
  'GET /api/poster/getPoster'({ world, query }) {
    const posters = banners(world).at(9).slice(0, 2).map(({ bannerFileUrl }) => bannerFileUrl.replace('/banner/', '/poster/').replace('甜瓜+', ''))
    return (query.posterType === '1' ? [picture('share/水蜜桃-1.png')] : posters)
      .map((posterImageUrl) => ({ posterImageUrl, shareContent: '的水果店，今早现摘的都在这里' }))
  },
  'POST /order/getShareImageUrl': () => null,

  'GET /api/goods/getShareImageUrlList'({ world, query }) {
    const { id, goodsName } = goods(world).get(query.goodsId)
    const name = encodeURIComponent(goodsName.replaceAll(' ', ''))
    return [`goods/${name}-${id}`, `wide-600x600/${name}-${id}`, `goods/${name}-${id + 1}`].map((path) => picture(`${path}.png`))
  },
  'GET /api/goods/getGoodsVlShareImage': ({ world, query }) => goods(world).get(query.goodsId).vlShareImage,
  'GET /api/goods/getShareImageUrl': ({ world, query }) => ({ goodsSpecifications: goods(world).get(query.goodsId).goodsSpecifications }),
}
