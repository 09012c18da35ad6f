import { room } from '../world'
import { monthlyDraw } from '../world/monthlyDraw'
import { people } from '../world/people'
import { said, type Answers } from './answer'

const turns = room(() => ({ of: 0 }))

export const monthlyCalls: Answers = {
  'GET /api/activity/get'({ world, peopleId }) {
    const { left, heldBy, prizes } = monthlyDraw(world)
    const held = heldBy(peopleId)
    return {
      lotteryCount: left(peopleId), prizeRank: held?.prizeRank ?? null, prizeDesc: held ? `恭喜您获得${held.prizeName}` : '',
      activityDesc: '1. 每天3次机会，当天有效。\n2. 中奖后7天内设置收货地址，奖品冷链寄出。\n3. 现金奖品转入您绑定的银行卡。', activityPrizes: prizes,
    }
  },
  'GET /api/activity/userList': ({ world }) =>
    monthlyDraw(world).winners().map(({ peopleId, prizeName }) => ({ nickName: people(world).get(peopleId).nickName, peopleId, prizeDesc: prizeName })),
  'POST /api/activity/lottery'({ world, peopleId }) {
    const { id, prizeRank, prizeName } = monthlyDraw(world).draw(peopleId)
    return prizeRank ? { activityUserId: id, prizeRank: String(prizeRank), prizeName, prizeDesc: `恭喜您获得${prizeName}` } : { activityUserId: id, prizeRank: null }
  },
  'POST /api/activity/saveSpeech'({ world, peopleId, body }) {
    const { id, speech } = body as { id: string; speech: string }
    monthlyDraw(world).speak(peopleId, id, speech)
    return said('发表成功')
  },
  'GET /api/activity/getSharePeople'({ world }) {
    const turn = turns(world).of++
    return monthlyDraw(world).inviters(turn % 3).map(({ headImageUrl, nickName }) => ({ headImage: headImageUrl, nickName }))
  },
}
