import { router } from '@/core/screens/router'
import type { Days, HealthyGoods, HealthyTeam } from './api'

/** Which teams ordered a goods. */
export const openTeamsOf = ({ goodsId, goodsName, goodsImageUrl }: HealthyGoods, days: Days) =>
  router.push({ name: 'teamRankDetail', query: { ...days, goodsId, goodsName, goodsImageUrl } })

/** What goods a team ordered. */
export const openGoodsOf = ({ exclusiveAgentId, nickname, headImageUrl }: HealthyTeam, days: Days) =>
  router.push({ name: 'goodsRankDetail', query: { ...days, peopleId: exclusiveAgentId, nickname, headImageUrl } })
