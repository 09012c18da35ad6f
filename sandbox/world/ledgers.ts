import { room } from '.'
import { Refusal } from '../server/answer'
import { dayOf, monthOf, stamp } from './calendar'
import { sum, yuan } from './money/amounts'
import { mainDistributor, people } from './people'
import { picture } from './pictures'
import { salesLines } from './sales'

interface Process {
  id: string
  processDesc: string
  processImgUrl: string
}
interface Cycle {
  cycleId: number
  promotionCycle: string
  cycleStatus: '未提交' | '待审核' | '已拒绝' | '已通过'
  commitTime: string
  remarks: string
  processCount: number
  processList: Process[] | null
}
interface Help {
  id: number
  helpMonth: string
  auditStatus: 1 | 2 | 3
  updateTime: string
  remarks: string
  pictures: string[]
}

const shown = (fruit: string) => picture(`goods/${encodeURIComponent(fruit)}-1.png`)

/** What members write down for the platform: how they promoted the goods, and how they helped distributors they raised. */
export const ledgers = room((world) => {
  const cycles = new Map<number, Cycle[]>()
  const helps = new Map<number, Help[]>()

  const quarter = (year: number, number: number) => `${year}年第${number}季度`
  const row = (id: string, processDesc: string, fruit: string): Process => ({ id, processDesc, processImgUrl: shown(fruit) })
  const begin = (): Cycle[] => [
    { cycleId: 6, promotionCycle: quarter(2025, 2), cycleStatus: '未提交', commitTime: '', remarks: '', processCount: 3, processList: null },
    {
      cycleId: 5, promotionCycle: quarter(2025, 1), cycleStatus: '已拒绝', commitTime: '2025-04-02 10:20:00', remarks: '第二条图片看不清，请重新上传', processCount: 3,
      processList: [row('51', '2025年3月8日，在西湖区社区门口请邻居试吃草莓', '草莓'), row('52', '2025年3月20日，在客户群晒单', '脐橙')],
    },
    {
      cycleId: 4, promotionCycle: quarter(2024, 4), cycleStatus: '已通过', commitTime: '2025-01-03 09:00:00', remarks: '', processCount: 2,
      processList: [row('41', '2024年11月11日，朋友圈发布苹果新品', '苹果')],
    },
  ]
  const quarterAt = (time: Date) => quarter(time.getFullYear(), 1 + Math.floor(time.getMonth() / 3))
  const of = (peopleId: number) => {
    // nobody has anything to tell of the time before they came
    const { applyTime } = people(world).get(peopleId)
    const joined = applyTime && quarterAt(new Date(applyTime.replace(' ', 'T')))
    const own = cycles.get(peopleId) ?? begin().filter((one) => one.promotionCycle >= joined)
    cycles.set(peopleId, own)
    // and one for each quarter since, also for those in which nobody looked
    for (let [year, number] = [2025, 3]; quarter(year, number) <= quarterAt(world.now()); [year, number] = number < 4 ? [year, number + 1] : [year + 1, 1]) {
      const promotionCycle = quarter(year, number)
      if (promotionCycle >= joined && promotionCycle > (own[0]?.promotionCycle ?? ''))
        own.unshift({ cycleId: (own[0]?.cycleId ?? 6) + 1, promotionCycle, cycleStatus: '未提交', commitTime: '', remarks: '', processCount: 3, processList: null })
    }
    return own
  }

  /** the months before this one, the newest first */
  const lastMonths = (count: number) => Array.from({ length: count }, (_, i) => monthOf(dayOf(world.now()), -1 - i)[0].slice(0, 7))
  const screenshots = [1, 2, 3, 1, 3].map((i) => picture(`newIcon/assessExample${i}.png`))
  helps.set(mainDistributor, [
    { id: 2, helpMonth: lastMonths(1)[0]!, auditStatus: 3, updateTime: `${dayOf(world.now()).slice(0, 8)}03 08:30:00`, remarks: `截图不足5张有效，请在${Number(monthOf(dayOf(world.now()), 1)[0].slice(5, 7))}月4日前重新提交`, pictures: screenshots },
    { id: 1, helpMonth: lastMonths(2)[1]!, auditStatus: 2, updateTime: `${lastMonths(1)[0]}-03 19:05:00`, remarks: '', pictures: screenshots },
  ])
  const helpOf = (peopleId: number) => helps.get(peopleId) ?? []
  /** how many of their shopkeepers became distributors in a month; whoever has handed something in had one */
  const raisedIn = (peopleId: number, month: string) =>
    people(world).all().filter(({ rose, subId }) => !subId && rose?.from === peopleId && rose.time.startsWith(month)).length || helpOf(peopleId).filter((one) => one.helpMonth === month).length
  /** It can be handed in up to the 4th of the next month; what was refused, up to the 4th of the month after that. */
  const isLate = (month: string, wasRefused: boolean) => dayOf(world.now()) > `${monthOf(month, wasRefused ? 2 : 1)[0].slice(0, 8)}04`

  /** What a year of promotion brings, as far as it has come: a hundredth of what the member has sold in it. */
  function rewardFor(peopleId: number, year: string) {
    const to = [`${year}-12-31`, dayOf(world.now())].sort()[0]!
    const sold = salesLines(world, { from: `${year}-01-01`, to, sellers: new Set([peopleId]) }).filter((one) => !one.refunded)
    return yuan(sum(...sold.map((one) => one.retailAmount)) / 100)
  }

  return {
    of,
    rewardFor,
    get(peopleId: number, cycleId?: string | number) {
      const found = of(peopleId).find((one) => one.cycleId === Number(cycleId))
      if (!found) throw new Refusal('E001', '台账不存在')
      return found
    },
    keep(peopleId: number, cycleId: number | string, rows: Process[], cycleStatus: '未提交' | '待审核') {
      const cycle = this.get(peopleId, cycleId)
      if (cycle.cycleStatus === '已通过') throw new Refusal('E001', '台账已通过，不能修改')
      if (!rows.length) throw new Refusal('E001', '请补充过程描述和图片')
      Object.assign(cycle, { processList: rows.map((one, i) => ({ ...one, id: one.id || `${cycle.cycleId}${i + 1}` })), cycleStatus, commitTime: stamp(world.now()), remarks: '' })
    },

    /** last month, and all before it in which there was somebody to help, the newest first */
    months(peopleId: number) {
      return lastMonths(26).filter((month, i) => !i || raisedIn(peopleId, month)).map((helpMonth) => {
        const help = helpOf(peopleId).find((one) => one.helpMonth === helpMonth)
        const helpPeopleCount = raisedIn(peopleId, helpMonth)
        const hasLapsed = helpPeopleCount > 0 && (!help || help.auditStatus === 3) && isLate(helpMonth, Boolean(help))
        if (help) return { ...help, auditStatus: hasLapsed ? 4 : help.auditStatus, helpPeopleCount, helpRecordImageList: help.pictures }
        return { id: null, helpMonth, helpPeopleCount, auditStatus: hasLapsed ? 4 : null, updateTime: null, remarks: null, helpRecordImageList: null }
      })
    },
    help: (peopleId: number, id?: string) => helpOf(peopleId).find((one) => one.id === Number(id)),
    saveHelp(peopleId: number, { id, helpMonth, helpRecordImages }: { id: string; helpMonth: string; helpRecordImages: string }) {
      const pictures = helpRecordImages.split(',').filter(Boolean)
      const known = helpOf(peopleId).find((one) => (id ? one.id === Number(id) : one.helpMonth === helpMonth))
      if (known && known.auditStatus !== 3) throw new Refusal('E001', '该月已提交，请勿重复提交')
      if (isLate(known?.helpMonth ?? helpMonth, Boolean(known))) throw new Refusal('E001', '该月已失效，不能再提交')
      if (pictures.length < 5) throw new Refusal('E001', '请至少上传5张帮助记录截图')
      const fresh: Help = { id: known?.id ?? 100 + helpOf(peopleId).length, helpMonth: known?.helpMonth ?? helpMonth, auditStatus: 1, updateTime: stamp(world.now()), remarks: '', pictures }
      helps.set(peopleId, [fresh, ...helpOf(peopleId).filter((one) => one !== known)])
    },

    /** the platform passes what was handed in the day before */
    reviewByDay() {
      const isDue = (time: string) => time.slice(0, 10) < dayOf(world.now())
      for (const one of [...cycles.values()].flat()) if (one.cycleStatus === '待审核' && isDue(one.commitTime)) one.cycleStatus = '已通过'
      for (const one of [...helps.values()].flat()) if (one.auditStatus === 1 && isDue(one.updateTime)) one.auditStatus = 2
    },
  }
})
