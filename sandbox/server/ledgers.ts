import { operator } from '../settings'
import { dayOf } from '../world/calendar'
import { ledgers } from '../world/ledgers'
import { goods } from '../world/goods'
import { warehouses } from '../world/goods/categories'
import { pdf } from '../world/invoices/pdf'
import { sum, yuan } from '../world/money/amounts'
import { batchOf } from '../world/orders/pastSale'
import { people } from '../world/people'
import { picture } from '../world/pictures'
import { salesLines } from '../world/sales'
import { uploads } from '../world/uploads'
import { page, type Answers, type Ask } from './answer'

interface Sent {
  cycleId: string
  processList: { id: string; processDesc: string; processImgUrl: string }[]
}

/** What the member paid the platform for, by the day on which it was sent. */
function purchases({ world, peopleId, query: { dateFrom = '', dateTo = '' } }: Ask) {
  return salesLines(world, { from: dateFrom, to: dateTo, by: 'sendTime' }).filter((one) => one.payerId === peopleId)
    .map((one) => {
      const { goodsExp, goodsOrigin } = goods(world).get(one.goodsId)
      return {
        goodsName: one.goodsName, goodsUnit: '箱', goodsPieces: one.goodsPieces, goodsPrice: yuan((one.paid - one.freight) / one.goodsPieces), goodsAmountShipping: one.freight, goodsAmountCost: one.paid,
        orderTime: one.commitTime.slice(0, 10), exportBatchNo: batchOf(one.exportTime), goodsPlaceOfOrigin: goodsOrigin, supplierName: warehouses[one.supplierId],
        produceTime: one.sendTime.slice(0, 10), goodsManufactureData: one.exportTime.slice(0, 10), goodsExpire: goodsExp,
      }
    })
}

export const ledgerCalls: Answers = {
  'GET /api/standingBook/get': ({ world, peopleId }) => ({ data: ledgers(world).of(peopleId) }),
  /** told once everything has been handed in */
  'GET /api/standingBook/sales': ({ world, peopleId }) =>
    ledgers(world).of(peopleId).every((one) => one.cycleStatus !== '未提交') ? ledgers(world).rewardFor(peopleId, dayOf(world.now()).slice(0, 4)) : null,
  'GET /api/standingBook/cycle/get': ({ world, peopleId, query }) => ledgers(world).get(peopleId, query.cycleId),
  'POST /api/standingBook/cacheProcess'({ world, peopleId, body }) {
    const { cycleId, processList } = body as Sent
    ledgers(world).keep(peopleId, cycleId, processList, '未提交')
  },
  'POST /api/standingBook/saveProcess'({ world, peopleId, body }) {
    const { cycleId, processList } = body as Sent
    ledgers(world).keep(peopleId, cycleId, processList, '待审核')
  },

  'GET /api/help/record/list': ({ world, peopleId, query }) =>
    page(ledgers(world).months(peopleId).filter((one) => !query.minMonth || one.helpMonth < query.minMonth), { pageSize: '20' }),
  'GET /api/help/record/get'({ world, peopleId, query }) {
    const found = ledgers(world).help(peopleId, query.id)
    return found ? { ...found, helpRecordImageList: found.pictures } : null
  },
  'POST /api/help/record/save': ({ world, peopleId, body }) => ledgers(world).saveHelp(peopleId, body as { id: string; helpMonth: string; helpRecordImages: string }),
  'GET /api/help/record/todoCount': ({ world, peopleId }) =>
    ledgers(world).months(peopleId).filter((one) => one.helpPeopleCount && (one.auditStatus === null || one.auditStatus === 3)).length,

  'GET /api/store/purchase/list'(ask) {
    const lines = purchases(ask)
    const { identity, nickName } = people(ask.world).get(ask.peopleId)
    return {
      companyName: operator.company, titleSub: '进货清单', companyAddress: '浙江省杭州市余杭区良睦路1399号', companyTel: '400-000-0000', titleMain: operator.company,
      realName: identity?.realName ?? nickName, searchTime: `${ask.query.dateFrom} 至 ${ask.query.dateTo}`,
      totalGoodsPieces: lines.reduce((all, one) => all + one.goodsPieces, 0), totalGoodsPrice: sum(...lines.map((one) => one.goodsAmountCost)), detailList: lines,
    }
  },
  'GET /api/store/purchase/downloadPDF'(ask) {
    const { dateFrom, dateTo } = ask.query
    const key = `purchases/${ask.peopleId}-${dateFrom}-${dateTo}.pdf`
    const lines = purchases(ask)
    uploads(ask.world).set(key, { type: 'application/pdf', bytes: pdf([`Purchases ${dateFrom} - ${dateTo}`, ...lines.map((one) => `${one.goodsPieces} x ${one.goodsPrice}`)]) })
    return picture(key)
  },
}
