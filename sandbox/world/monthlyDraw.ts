import { room } from '.'
import { Refusal } from '../server/answer'
import { prize } from './activities'
import { dayOf, shifted } from './calendar'
import { people } from './people'

interface Drawn {
  id: number
  peopleId: number
  day: string
  /** 0 for a blank; 90 to 100 are money */
  prizeRank: number
  prizeName: string
  speech: string
}

/** The draw of the month: three turns a day. */
export const monthlyDraw = room((world) => {
  const monthly = (name: string, prizeRank: number) => ({ prizeName: name, prizeRank, prizePic: prize(name, 1).prizeImageUrl, prizeDesc: `恭喜您获得${name}` })
  const today = () => dayOf(world.now())
  const prizes = [monthly('水蜜桃1箱', 1), monthly('现金88元', 95), monthly('蜂蜜1罐', 2)]
  const all: Drawn[] = [
    { id: 1, peopleId: 10000004, day: shifted(today(), -2), prizeRank: 1, prizeName: '水蜜桃1箱', speech: '第一次中奖，谢谢平台！' },
    { id: 2, peopleId: 10000003, day: shifted(today(), -1), prizeRank: 95, prizeName: '现金88元', speech: '' },
  ]
  /** ranks of the next draws; then they take turns */
  const next: number[] = []
  const left = (peopleId: number) => 3 - all.filter((one) => one.peopleId === peopleId && one.day === today()).length

  return {
    prizes,
    all: () => all,
    winners: () => all.filter((one) => one.prizeRank),
    next: (...ranks: number[]) => void next.push(...ranks),
    left,
    /** the newest prize that a member holds: they have a week to say where it goes */
    heldBy: (peopleId: number) => all.filter((one) => one.peopleId === peopleId && one.prizeRank && shifted(one.day, 7) >= today()).at(-1),
    draw(peopleId: number): Drawn {
      if (left(peopleId) < 1) throw new Refusal('E001', '今日抽奖次数已用完')
      const rank = next.shift() ?? [1, 0, 95][all.length % 3]!
      const prizeName = rank === 100 ? '水果1箱' : (prizes.find((one) => one.prizeRank === rank)?.prizeName ?? (rank ? '神秘礼物' : ''))
      const one = { id: all.length + 1, peopleId, day: today(), prizeRank: rank, prizeName, speech: '' }
      all.push(one)
      return one
    },
    speak(peopleId: number, id: unknown, speech: string) {
      const one = all.find((each) => each.peopleId === peopleId && each.id === Number(id))
      if (!one?.prizeRank) throw new Refusal('E001', '中奖记录不存在')
      one.speech = speech
    },
    inviters: (turn: number) => people(world).all().filter((one) => one.level === 3).slice(turn * 8, turn * 8 + 8),
  }
})
