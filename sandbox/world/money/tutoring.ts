import { room, type World } from '..'
import { Refusal } from '../../server/answer'
import { dayFrom, hoursAfter, stamp } from '../calendar'
import { mainDistributor, people, root } from '../people'
import { sum, yuan } from './amounts'
import { ledger } from './ledger'

/** A reward on its way to the member's change account in the messenger. */
export interface RewardPayout {
  peopleId: number
  amount: number
  /** 1 on its way, 2 paid, 3 failed */
  status: 1 | 2 | 3
  createDate: string
  /** "" until it is paid */
  paymentTime: string
  withdrawNo: string
  failReason: string
}

export const paidOut = (peopleId: number, amount: number, time: string): RewardPayout =>
  ({ peopleId, amount, status: 2, createDate: time, paymentTime: time, withdrawNo: `R${time.replace(/\D/g, '')}0001`, failReason: '' })

/** The newest first. */
export const rewardPayouts = room((world) => {
  const past = (days: number, amount: number, failReason = ''): RewardPayout => {
    const createDate = stamp(dayFrom(world, days, '14:06:30'))
    return {
      peopleId: mainDistributor, amount, status: failReason ? 3 : 2, createDate, failReason,
      paymentTime: failReason ? '' : stamp(dayFrom(world, days, '14:06:52')), withdrawNo: `R${createDate.replace(/\D/g, '')}0001`,
    }
  }
  return [past(-5, 12.6), past(-6, 12.6, '微信零钱账户未实名认证'), past(-47, 8.2)]
})

export function payoutsOf(world: World, peopleId: number) {
  // the balances that it opens with come from payouts, too
  ledger(world)
  const own = rewardPayouts(world).filter((one) => one.peopleId === peopleId)
  // whoever looks at the larger ones has done so by the next day
  for (const one of own)
    if (one.status === 1 && hoursAfter(one.createDate, 24) <= world.now()) Object.assign(one, { status: 2, paymentTime: stamp(hoursAfter(one.createDate, 24)) })
  return own
}

export const tutoringAccount = (world: World, peopleId: number) => {
  const entries = ledger(world).of(peopleId, 'tutoring')
  const total = (some: typeof entries) => sum(...some.map(({ amount }) => amount))
  return {
    accountFee: ledger(world).balance(peopleId, 'tutoring'),
    accountSettledFee: total(entries.filter((one) => !ledger(world).isSettled(one))),
    withdrawFee: sum(...payoutsOf(world, peopleId).map(({ amount, status }) => (status === 3 ? 0 : amount))),
    totalFee: total(entries.filter(({ what }) => what !== 'withdrawal')),
  }
}

/** What is larger is looked at by somebody before it is paid. */
const paidAtOnce = 20

/** Pays a reward out; it may fail at the messenger, and then stays where it was. */
export function withdrawReward(world: World, peopleId: number, amount: number): RewardPayout {
  const { level, parentId, weixinNo } = people(world).get(peopleId)
  if (level === 2 && parentId !== root) throw new Refusal('E001', '子账号无该权限')
  if (!(amount >= (level === 2 ? 0.3 : 10)) || yuan(amount) !== amount) throw new Refusal('E001', '提现金额不正确')
  if (amount > ledger(world).balance(peopleId, 'tutoring')) throw new Refusal('E001', '可提现奖励不足')
  const time = stamp(world.now())
  const status = !weixinNo ? 3 : amount < paidAtOnce ? 2 : 1
  const payout: RewardPayout = {
    peopleId, amount, status, createDate: time, paymentTime: status === 2 ? time : '',
    withdrawNo: `R${time.replace(/\D/g, '')}${String(rewardPayouts(world).length).padStart(4, '0')}`,
    failReason: status === 3 ? '未绑定微信账户' : '',
  }
  rewardPayouts(world).unshift(payout)
  if (status !== 3) ledger(world).add({ time, peopleId, account: 'tutoring', amount: -amount, what: 'withdrawal', outTradeNo: payout.withdrawNo })
  return payout
}
