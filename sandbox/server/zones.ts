import type { Sent } from '../../src/core/values/record'
import type { ZoneRankingRecord } from '../../src/zones/theme/ranking'
import { dayFrom, dayOf, stamp } from '../world/calendar'
import { goods, goodsRow, type Goods } from '../world/goods'
import { people } from '../world/people'
import { picture } from '../world/pictures'
import { rankings } from '../world/rankings'
import { salesLines } from '../world/sales'
import { zones } from '../world/zones'
import { Bare, page, Refusal, visitor, type Answers, type Ask } from './answer'

const row = ({ world, peopleId }: Ask, one: Goods) => ({
  ...goodsRow(world, one, peopleId),
  preStock: one.preStock, estimatedShelfTime: one.estimatedShelfTime, labelName: one.cornerMarkCopywriter || null,
})

const communities: Record<string, string> = { 'c-2025-06': '西湖果友会' }

export const zoneCalls: Answers = {
  'GET /api/zoneManage/zoneManageDetail': visitor(({ world, query }) => zones(world).get(query.id)),
  'GET /api/zoneManage/zoneGoodsList': visitor((ask) => ({ list: page(zones(ask.world).goodsOf(ask.query.groupId), ask.query).map((one) => row(ask, one)) })),

  /** the ranking stands in the reply itself; who sold nothing has no place */
  'GET /order/zoneRankingPKQuery'({ world, peopleId, query }) {
    const goodsIds = zones(world).ranked(query.rankingPkId)
    const { month, sales } = rankings(world)
    const me = people(world).get(peopleId)
    const own = (rows: ReturnType<typeof sales>) =>
      rows.find((one) => one.peopleId === peopleId) ?? { rank: null, nickName: me.nickName, headImageUrl: me.headImageUrl, score: 0 }
    const alone = sales({ ...month(), goodsIds })
    const teams = sales({ ...month(), goodsIds, teams: true })
    return new Bare({ saleSelfRankMy: own(alone), saleSelfRankList: alone.slice(0, 50), saleTeamRankMy: own(teams), saleTeamRankList: teams.slice(0, 50) } satisfies Sent<ZoneRankingRecord>)
  },

  /** what sold best in the last two weeks */
  'GET /api/goods/hotNew'(ask) {
    const { world, query } = ask
    const pieces = new Map<number, number>()
    for (const { goodsId, goodsPieces } of salesLines(world, { from: dayOf(dayFrom(world, -14)), to: dayOf(world.now()) }))
      pieces.set(goodsId, (pieces.get(goodsId) ?? 0) + goodsPieces)
    const hot = goods(world).listed().sort((a, b) => (pieces.get(b.id) ?? 0) - (pieces.get(a.id) ?? 0)).slice(0, 30)
    return page(hot, { pageSize: '20', ...query }).map((one) => row(ask, one))
  },

  /** the list of a day, by the id that the home page was given: its date */
  'GET /mainPush/posterNew'({ world, query }) {
    const [, year, month, day] = /^(\d{4})(\d\d)(\d\d)$/.exec(query.id ?? '') ?? []
    if (!year) throw new Refusal('E001', '清单不存在')
    const pushDay = `${year}-${month}-${day}`
    const days = Math.round((new Date(`${pushDay}T00:00`).getTime() - dayFrom(world, 0, '00:00').getTime()) / 86_400_000)
    const hot = goods(world).hot(days)
    return {
      posterUrl: picture(`poster/${encodeURIComponent(hot[0]?.goodsName.split(' ')[0] ?? '水果')}/每日爆品清单/扫码关注每日优选.png`),
      pushDay,
      goodsList: hot.map((one) => {
        const specs = goods(world).specs(one.id)
        return {
          explosivesImageUrl: one.goodsExplosivesImageUrl, pushInstructions: one.recommendedCopywriter, goodsName: one.goodsName, giveLoves: one.giveLoves, saleFlag: one.saleFlag,
          specGroupList: [{
            specList: (specs.length ? specs : [one]).map((spec) => ({ goodsSpecifications: spec.goodsSpecifications, stock: goods(world).left(spec), linePrice: 0, retailPrice: spec.retailPrice })),
            supportExpress: one.supportExpress, postage: '', unreachableRegion: '',
          }],
        }
      }),
      relatedGoodsList: [{
        categoryName: '搭配着买',
        goodsList: goods(world).listed({ goodsCategoryId: 2 }).slice(0, 2).map(({ goodsExplosivesImageUrl, goodsName, goodsSpecifications }) => ({ explosivesImageUrl: goodsExplosivesImageUrl, goodsName, instructions: goodsSpecifications })),
      }],
    }
  },

  'GET /traceability': visitor(({ world, query }) => {
    const one = goods(world).get(query.goodsId)
    return {
      bannerUrlList: [one.goodsExplosivesImageUrl, one.goodsImageUrl], bannerText: one.recommendedCopywriter || one.goodsName, floatingWindowTitle: '溯源信息',
      goodsName: one.goodsName, goodsOrigin: one.goodsOrigin || '中国', goodsSpecifications: one.goodsSpecifications,
      materialList: [{ materialUrl: one.goodsExplosivesImageUrl }],
      goodsList: goods(world).listed({ goodsCategoryId: one.goodsCategoryId }).slice(0, 3).map(({ id, goodsImageUrl, goodsName }) => ({ goodsId: id, imageUrl: goodsImageUrl, goodsName })),
      afterSaleInstructions: '签收后48小时内，坏果请连同运单号拍照，联系为你下单的掌柜。\n冷链商品请尽快放入冰箱。',
    }
  }),

  'GET /api/goods/goodsList': (ask) => ({ list: goods(ask.world).listed().filter((one) => one.saleFlag).slice(0, 20).map((one) => row(ask, one)) }),

  'GET /api/communitySign/get'({ query }) {
    const communityName = communities[query.uniqueCode ?? '']
    if (!communityName) throw new Refusal('E001', '签到已结束')
    return { communityName }
  },
  'POST /api/communitySign/sign'({ world, peopleId, body }) {
    const sent = body as { uniqueCode?: string; peopleId?: number }
    if (!communities[sent.uniqueCode ?? ''] || Number(sent.peopleId) !== peopleId) throw new Refusal('E001', '签到失败')
    return stamp(world.now())
  },
}
