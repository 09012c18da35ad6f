import type { ActivityDetail } from '../../src/activity/api'
import type { Sent } from '../../src/core/values/record'
import type { World } from '../world'
import { activities, activityBy, stageOf, type Activity } from '../world/activities'
import { applications } from '../world/applications'
import { stamp } from '../world/calendar'
import { goods, type Goods } from '../world/goods'
import { goodsRow } from '../world/goods/views'
import { incentives } from '../world/incentives'
import { people, type Member } from '../world/people'
import { standing } from '../world/people/standing'
import { picture } from '../world/pictures'
import { promotionOn } from '../world/promotionDays'
import { cameDuring, winnings } from '../world/winnings'
import { page, Refusal, visitor, type Answers, type Ask } from './answer'

const isDraw = ({ activityType }: Activity) => activityType !== 6

/** An activity as this member sees it. */
function activityFor(world: World, peopleId: number, one: Activity): Sent<ActivityDetail> & { id: number } {
  const { id, activityName, activityType, activityStyle, startTime, endTime, backgroundWords, shareImageUrl, prizes } = one
  return {
    id, activityName, activityType, activityStyle, startTime, endTime, backgroundWords, shareImageUrl,
    activityStatus: stageOf(world, one),
    prizeList: prizes.map(({ prizeName, prizeImageUrl, prizeType }) => ({ prizeName, prizeImageUrl, prizeType })),
    recordList: winnings(world).all().filter((won) => won.activityId === id && won.auditStatus !== 2).slice(0, 10)
      .map((won) => ({ nickname: people(world).get(won.peopleId).nickName, prizeName: won.prizeName })),
    remainingLotteryNumber: isDraw(one) ? winnings(world).left(peopleId, one) : 0,
    isMax: Boolean(one.ladder && winnings(world).progress(peopleId, one) >= one.ladder.tiers.at(-1)!.condition),
    shareFlag: '2',
    shareTitle: activityName, shareContent: '快来和我一起抽奖吧', shareIconUrl: picture('solo/礼盒.png'),
    backgroundImageUrl: picture('feast-ground.png'), backgroundMusic: activityType === 2 ? picture('quiz.mp3') : '',
  }
}

/** How an incentive looks, for whoever opens it. */
const styleOf = ({ activityName, listImageUrl }: Activity) =>
  ({ activityName, activityMainImageUrl: listImageUrl.replace('/feast/', '/feast-724x375/'), activityBackgroundColor: '#ffe7a8', activityDesc: null, isConsumer: null, taskList: null })

/** Whoever gets a link to what isn't for them is told so; lists leave it out. */
function isFor(world: World, peopleId: number, { levels, activityType }: Activity) {
  const { level } = people(world).get(peopleId)
  return level ? !levels || levels.includes(level) : activityType !== 1 && activityType !== 6
}
/** Refused to whom it isn't for. */
export function activityOpenTo(world: World, peopleId: number, id: unknown) {
  const one = activityBy(world, id)
  if (!isFor(world, peopleId, one)) throw new Refusal('E001', '该活动仅限特定身份参与')
  return one
}

/** An incentive as this member sees it. */
function incentiveFor(world: World, peopleId: number, one: Activity) {
  return {
    ...styleOf(one),
    activityDesc: `${one.startTime.slice(0, 10)}至${one.endTime.slice(0, 10)}${one.dimension === 2 ? '入驻并出单的掌柜' : '的每一份'}都算数。${stageOf(world, one) === 2 ? '活动已结束，以下是最终成绩。' : ''}`,
    coefficientUnit: '件', taskEndTime: one.endTime,
    taskList: incentives(world).tasksFor(peopleId, one.id).sort((a, b) => a.taskType - b.taskType || b.examineTarget - a.examineTarget), shareTitle: one.activityName, shareContent: '一起拿奖品', shareIconUrl: picture('solo/奖杯.png'), shareImageUrl: one.shareImageUrl,
    placeOrderFlag: one.dimension === 2 ? 2 : null, customerCount: applications(world).broughtBy(peopleId).filter((each) => each.level === null).length, notPlaceOrderAgentCount: incentives(world).recruitsDuring(one).waiting(peopleId).length,
  }
}
const recruitRows = (world: World, recruits: Member[], timeOf: (one: Member) => string | undefined = ({ applyTime }) => applyTime) =>
  standing(world).of(recruits).map(({ headImageUrl, nickName, peopleId: id, entryType }, i) => ({
    headImageUrl, nickname: nickName, peopleId: id, entryType, storeEntry: 0, auditStatus: 1, activeStatus: 1, refundStatus: null, entryTime: timeOf(recruits[i]!)?.slice(0, 16),
  }))

function ladderFor({ world, peopleId, query }: Ask) {
  const one = activityBy(world, query.activityId)
  const rowOf = (each: Goods) => ({ ...goodsRow(world, each, peopleId), preStock: each.preStock, labelName: each.cornerMarkCopywriter })
  if (one.activityType === 6) return { goodsStyle: 1, goodsList: page(one.goodsIds.map((id) => rowOf(goods(world).get(id))), query) }
  if (!one.ladder) throw new Refusal('E001', '该活动没有更多抽奖机会')
  const { dimension, incrWay, goodsStyle, tiers, daily } = one.ladder
  const reached = winnings(world).progress(peopleId, one)
  const rows = one.goodsIds.map((id) => rowOf(goods(world).get(id)))
  const recruits = recruitRows(world, people(world).referredBy(peopleId).filter((each) => cameDuring(each, one)))
  return {
    dimension, incrWay, goodsStyle,
    concurrentValue: reached,
    maxValue: tiers.at(-1)!.condition,
    level: tiers.filter(({ condition }) => reached >= condition).length,
    rulesDetails: tiers,
    assessmentPeriod: daily ? '1' : '0',
    goodsList: dimension === 7 ? null : page(rows, query),
    applyList: dimension === 7 ? page(recruits, query) : null,
  }
}

/** Draws, quizzes and incentives: what there is, and how further draws are earned. */
export const activityCalls: Answers = {
  'GET /api/lotteryActivity/list': ({ world, peopleId, query }) =>
    page(activities(world).filter((one) => isFor(world, peopleId, one) && (stageOf(world, one) === 2) === (query.status === '2'))
      // of those that are over, the latest first
      .sort((a, b) => (query.status === '2' ? b.endTime.localeCompare(a.endTime) : 0)), query)
      .map((one) => {
        const { id, activityName, activityType, activityStyle, dimension, startTime, endTime, listImageUrl } = one
        // in lists, days are joined by dots
        return { id, activityName, activityType: String(activityType), activityStyle, dimension: dimension ?? null, startTime: startTime.replaceAll('-', '.'), endTime, listImageUrl, activityStatus: String(stageOf(world, one)) }
      }),

  'GET /api/lotteryActivity'({ world, peopleId, query }) {
    const one = activityOpenTo(world, peopleId, query.activityId)
    return one.activityType === 6 ? incentiveFor(world, peopleId, one) : activityFor(world, peopleId, one)
  },
  'GET /api/lotteryActivity/getDetails': ({ world, peopleId, query }) => incentiveFor(world, peopleId, activityOpenTo(world, peopleId, query.activityId)),
  'GET /api/lotteryActivity/getStyle': ({ world, peopleId, query }) => ({ ...styleOf(activityBy(world, query.activityId)), isConsumer: !people(world).get(peopleId).level }),
  'GET /api/lotteryActivity/saleAwards/pop': ({ world, peopleId, query }) => incentives(world).fresh(peopleId, query.activityId),
  'GET /api/lotteryActivity/findApplyList'({ world, peopleId, query }) {
    const { valid, countsSince } = incentives(world).recruitsDuring(activityBy(world, query.activityId))
    return { applyList: page(recruitRows(world, valid(peopleId), countsSince), query) }
  },
  'GET /api/lotteryActivity/rankingList'({ world, peopleId, query }) {
    const rows = incentives(world).standings(activityBy(world, query.activityId), query.rankType === '1')
      .map(({ peopleId: id, rank, score, nickName, headImageUrl }) => ({ id, ranking: rank, nickname: nickName, headImageUrl, goodsPieces: score, attractInvestment: score }))
    const task = incentives(world).rulesOf(query.activityId)[Number(query.taskId) % 10]
    const me = people(world).get(peopleId)
    return {
      rankingList: rows.slice(0, 50), myRanking: rows.find((one) => one.id === peopleId) ?? { ranking: null, nickname: me.nickName, headImageUrl: me.headImageUrl, goodsPieces: 0, attractInvestment: 0 },
      lastRanking: task?.tiers.at(-1)?.places?.[1] ?? null, thresholdIndex: task?.thresholdIndex ?? null, coefficientUnit: '件', updateTime: stamp(world.now()),
    }
  },
  'GET /api/lotteryActivity/rules': visitor(({ world, query }) => activityBy(world, query.activityId).rules),
  'GET /api/lotteryActivity/sharePeopleId': ({ world, peopleId, query }) => winnings(world).sharerOf(peopleId, Number(query.activityId)) ?? null,
  'GET /api/lotteryActivity/sharePeopleInfo'({ world, query }) {
    const { headImageUrl, nickName, phone } = people(world).get(query.peopleId)
    return { headImageUrl, nickName, phone }
  },
  'GET /api/lotteryActivity/pop': ({ world, peopleId, query }) => winnings(world).freshlyEarned(peopleId, activityBy(world, query.activityId)),
  'GET /api/lotteryActivity/goodsList': ladderFor,

  /** the calendar of promotions */
  'GET /api/activityDaily/calendar'({ world, query: { beginDay = '', endDay = '' } }) {
    const [year, month] = beginDay.split('-')
    const days = Array.from({ length: Number(endDay.split('-')[2]) }, (_, i) => promotionOn(world, `${year}-${month}-${i + 1}`))
    return days.flatMap((one) => (one ? [{ [one.day]: one.theme }] : []))
  },
  'GET /api/activityDaily': ({ world, query }) => promotionOn(world, query.day ?? '')?.plan ?? null,
}
