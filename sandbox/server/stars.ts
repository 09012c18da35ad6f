import type { StarSums } from '../../src/account/stars'
import type { StarChange, StarGoods } from '../../src/team/stars/api'
import type { Sent } from '../../src/core/values/record'
import { monthOf } from '../world/calendar'
import { codes } from '../world/codes'
import { goods, goodsRow, priceFor } from '../world/goods'
import { starsOffered } from '../world/money/ledger'
import { people } from '../world/people'
import { contest, rankings } from '../world/rankings'
import { kinds, velstar } from '../world/velstar'
import { inconvenient, page, Refusal, said, type Ask } from './answer'

/** A member's changes in a month "2025-06" (1) or on the days "2025-06-01至2025-06-18" (2). */
function changes({ world, peopleId, query }: Ask) {
  const { dateType, dateStr = '' } = query
  const [from = '', to = from] = dateStr.split('至')
  if (!(dateType === '2' ? /^\d{4}-\d\d-\d\d$/ : /^\d{4}-\d\d$/).test(from)) throw new Refusal('E001', '请选择时间')
  const kinds = query.flowTypeList?.split(',') ?? []
  // what orders took, without what they gave back: that is what was saved
  return velstar(world).changes(peopleId, kinds.includes('0') && !kinds.includes('1')).filter(({ createDate }) => createDate.slice(0, from.length) >= from && createDate.slice(0, to.length) <= to)
}

export const starCalls = inconvenient({
  'GET /api/stars/home': ({ world, peopleId }): Sent<StarSums> => velstar(world).sums(peopleId),
  'GET /api/stars/recentlyExpired': ({ world, peopleId }) => velstar(world).expiring(peopleId),
  'GET /api/stars/pop'({ world, peopleId, query }) {
    const count = velstar(world).countNews(peopleId)
    if (query.refresh === 'true') velstar(world).tell(peopleId)
    return count
  },
  'GET /api/goods/list/stars'({ world, peopleId, query }): { list: Sent<StarGoods>[] } {
    const { level } = people(world).get(peopleId)
    const all = goods(world).listed(query).filter((one) => one.deductionPercentage > 0 && (!query.saleFlag || one.saleFlag === Number(query.saleFlag)))
    return {
      list: page(all, query).map((one) => ({
        ...goodsRow(world, one, peopleId), preStock: one.preStock, sellOutFlag: null,
        starNum: starsOffered(world, peopleId, one, priceFor(one, level)),
      })),
    }
  },

  'GET /api/stars/flowType': (ask) => [...new Set(changes(ask).map((one) => one.flowType))].sort().map((value) => ({ name: kinds[value], value })),
  'GET /api/stars/flow'(ask): { income: number; spend: number; flowList: Sent<StarChange>[] } {
    const wanted = ask.query.flowTypeList?.split(',')
    const rows = changes(ask).filter((one) => !wanted || wanted.includes(String(one.flowType)))
    const total = (some: typeof rows) => some.reduce((sum, one) => sum + Math.abs(one.changeNum), 0)
    return { income: total(rows.filter((one) => one.changeNum > 0)), spend: total(rows.filter((one) => one.changeNum < 0)), flowList: page(rows, ask.query).map((row) => ({ ...row, id: undefined })) }
  },
  'GET /api/stars/pkList'({ world, query }) {
    if (!/^\d{4}-\d\d$/.test(query.platformFlowId ?? '')) throw new Refusal('E001', 'PK记录不存在')
    const [from, to] = monthOf(`${query.platformFlowId}-01`, -1)
    return page(rankings(world).sales({ from, to, goodsIds: [contest.goodsId] }), query)
  },

  'GET /api/sms/starsTransfer': ({ world, peopleId }) => void codes(world).send('stars', people(world).get(peopleId).phone),
  'POST /api/stars/transfer'({ world, peopleId, body }) {
    const { smsCode, transferNum, transferTo, remarks } = body as { smsCode: string; transferNum: number; transferTo: number | string; remarks: string }
    const { level, phone } = people(world).get(peopleId)
    if (level !== 2) throw new Refusal('E001', '暂无权限')
    codes(world).check('stars', phone, smsCode)
    velstar(world).transfer(peopleId, Number(transferTo), transferNum, remarks)
    codes(world).use('stars', phone, smsCode)
    return said('转账成功')
  },
})
