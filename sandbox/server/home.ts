import type { Sent } from '../../src/core/values/record'
import type { GoodsListItem } from '../../src/home/goods/api'
import type { CellFloor, GoodsPage, HotGoods, TimedFloor } from '../../src/home/page/api'
import type { YearCard } from '../../src/home/popups/api'
import { goods, goodsRow, type Goods } from '../world/goods'
import { dayFrom, dayOf } from '../world/calendar'
import { people } from '../world/people'
import { countsSales } from '../world/internships'
import { yearCardOf } from '../world/people/standing'
import { shopfront } from '../world/shopfront'
import { zones } from '../world/zones'
import { page, visitor, type Answers, type Ask } from './answer'

const rows = ({ world, peopleId }: Ask, list: Goods[]): Sent<GoodsListItem>[] => list.map((one) => goodsRow(world, one, peopleId))

const hotGoods = (days: number) =>
  visitor((ask): Sent<HotGoods> => {
    const list = goods(ask.world).hot(days)
    return { id: dayOf(dayFrom(ask.world, days)).replaceAll('-', ''), shareFlag: list.length ? 1 : 0, goodsList: rows(ask, list) }
  })

export const home: Answers = {
  'GET /order/getSearchTerms': ({ world, query }) => shopfront(world).searchTerms[query.type === '1' ? 'home' : 'hot'],
  'GET /api/topTab/findList': visitor(({ world }) => shopfront(world).topTabs),
  'GET /api/goods/cellFloor': visitor(({ world }): Sent<CellFloor> => {
    const { tiles, goodsOf } = shopfront(world)
    /** what a tile shows is found behind it */
    const shown = ({ goods: wanted, zoneId }: (typeof tiles)[number]) => {
      const there = zones(world).ranked(zoneId)
      return goodsOf([...new Set([...wanted.filter((id) => there.includes(id)), ...there])]).slice(0, 2)
    }
    return { timedFloorStyleList: tiles.map((tile) => ({ ...tile, cellContentType: 0, picUrl: null, jumpLink: null, goodsList: shown(tile) })) }
  }),
  'GET /api/goods/timedFloor': visitor((ask): Sent<TimedFloor> => {
    const { timedFloor, goodsOf } = shopfront(ask.world)
    return { ...timedFloor, picUrl: null, goodsList: rows(ask, goodsOf(timedFloor.goods)) }
  }),
  'GET /api/goods/mainPushNew/today': hotGoods(0),
  'GET /api/goods/mainPushNew/tomorrow': hotGoods(1),

  'GET /api/goods/goodsCategoryList/orderImport': visitor(({ world }) => goods(world).categories()),
  'GET /api/goods/subCategoryList/orderImport': ({ world, query }) => goods(world).belowCategory(query.goodsCategoryId),
  'GET /api/goods/list/orderImport': (ask) => ({ list: rows(ask, page(goods(ask.world).listed(ask.query), ask.query)) }),
  'GET /api/goods/list/orderImportNew': visitor((ask): Sent<GoodsPage> => {
    const found = goods(ask.world).listed(ask.query)
    return { list: rows(ask, page(found, ask.query)), count: found.length }
  }),
  'POST /api/user/updateWeixinNo': ({ world, peopleId, body }) => {
    people(world).get(peopleId).weixinNo = (body as { weixinNo: string }).weixinNo
  },

  // what pops up; `shopfront(world).greetings` and `.newAgents` arrange more
  'GET /api/user/birthday/pop': ({ world }) => shopfront(world).greetings.birthday,
  'GET /api/user/festival/pop': ({ world }) => shopfront(world).greetings.festivals,
  'GET /api/user/newAgentPop': ({ world, peopleId }) => shopfront(world).newAgents.has(peopleId),
  'GET /order/getYearCardRenewMsg'({ world, peopleId }): Sent<Partial<YearCard>> {
    const card = yearCardOf(world, peopleId)
    if (!card || !countsSales(card)) return { businessType: null }
    if (card.isPassed) {
      // they are a regular shopkeeper from now on
      people(world).get(peopleId).memberDeadline = null
      return { businessType: 3 }
    }
    const { newRule, sales, saved, remainingDays, remainingPieces, remainingAmount, expireTime } = card
    return {
      businessType: 1, remainingDays: remainingDays!, expireTime: expireTime!.slice(0, 10), newRule,
      accumulatedSales: sales, totalDiscountAmount: saved, remainingSales: remainingPieces, remainingAmount,
    }
  },

  'POST /api/goods/noticeAgent'({ world, peopleId, body }) {
    const { goodsId, noticeType } = body as { goodsId: number; noticeType: 1 | 2 }
    goods(world).remind(peopleId, goodsId, noticeType)
  },
}
