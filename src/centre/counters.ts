import { reactive } from 'vue'
import { followChanges, type Kind } from '@/core/screens/changes'
import { useVisible } from '@/core/screens/screen'
import type { Query } from '@/core/servers/http'
import type { User } from '@/core/servers/session'
import { formatDate, monthsBefore, today } from '@/core/values/time'
import { $tool } from '@/core/screens/tool'
import { countAfterSales, getCount, getNumber, getRevenue, getStaff, getWalletProgress } from './api'

const day = (date: Date) => formatDate(date, 'yyyy-MM-dd')

/** Orders of a status since so many months ago. */
const orders = (orderStatus: string | number, months = 3, more: Query = {}, name?: string) =>
  getCount('/api/order/getCount', {
    orderStatus, dateFrom: day(monthsBefore(today(), months)), dateTo: day(today()),
    commitFromPeopleId: '', keyowrd: '', commitToPeopleId: '', goodsId: '', ...more,
  }, name)

/** True stands for a dot without a number. */
async function afterSales(): Promise<number | true> {
  const { open, complete } = await countAfterSales()
  return open || (complete ? true : 0)
}

async function newStars() {
  try {
    return (await getNumber('/api/stars/pop', { refresh: 'false' })) > 0
  } catch (error) {
    $tool.showFailure(error)
    return false
  }
}

interface Source<T> {
  load: (user: User) => Promise<T>
  /** levels that see it; all without it */
  levels?: User['level'][]
  /** asked again when the member returns from there; without it, from anywhere */
  after?: string[]
}
const source = <T>(load: Source<T>['load'], after?: string[], levels?: Source<T>['levels']): Source<T> => ({ load, after, levels })
const members: User['level'][] = [2, 3]
/** Where orders are paid, with a coupon or without, cancelled and claimed for; a push opens one by itself. */
const ordering = ['order', 'orderDetailView', 'discountCoupon', 'import']
/** Where a wallet is opened, or its contract signed. */
const opening = ['addTonly', 'userInfo', 'earning', 'earningView', 'signSuccess']

const sources = {
  waitCount: source(() => orders(2, 3, { invalidStatus: 0 }), ordering),
  commitCount: source(() => orders('3,4', 3, {}, 'commitCount'), ordering, [2, 3, null]),
  exportCount: source(() => orders(5, 3, {}, 'exportCount'), ordering),
  beenShippedCount: source(() => orders(6, 1, {}, 'beenShippedCount'), ordering, [2, 3, null]),
  todayCount: source(() => orders(6, 0, {}, 'todayCount'), ordering, [1]),
  unusedCouponCount: source(() => getNumber('/api/coupon/unusedCount'), ordering),

  recordHelpBadge: source(() => getNumber('/api/help/record/todoCount'), undefined, [2]),
  dclCount: source(afterSales, [...ordering, 'afterSale'], members),
  orderCount: source(() => getNumber('/api/order/consumer/countUnpaid'), ['consumerOrder'], members),
  showStarsFlag: source(newStars, ['myStars'], members),
  courseBadge: source(() => getNumber('/bc/course/getCount', undefined, 'content'), ['classificationView'], members),
  revenue: source(getRevenue, undefined, members),
  /** how far the member's wallet is: 3 open */
  progress: source(getWalletProgress, opening, members),
  staff: source(getStaff, ['newWorkbench'], members),
}

/** After so many milliseconds orders may have gone on without the member. */
const old = 180_000

type Name = keyof typeof sources
export type Counters = { [K in Name]?: Awaited<ReturnType<(typeof sources)[K]['load']>> }

/** What the member does to these changes those figures: an order may be paid from the wallet, a refund comes back to it, who is let in sells below them. */
const changed: [by: Kind[], names: Name[]][] = [
  [['order'], ['waitCount', 'commitCount', 'exportCount', 'beenShippedCount', 'todayCount', 'staff']],
  [['order', 'coupon'], ['unusedCouponCount']],
  [['order', 'refund', 'afterSale', 'wallet', 'earning'], ['revenue']],
  [['afterSale'], ['dclCount']],
  [['customerOrder'], ['orderCount']],
  [['application'], ['staff']],
]

/**
 * The figures of the personal centre. One that can't be had keeps its last value, unless the member has changed it since:
 * nobody who has just withdrawn money finds it in the wallet.
 */
export function useCounters() {
  const counters = reactive<Counters>({})
  /** who is asked for them, and when the newest question for each was sent: an answer to an older one is out of date */
  let member: User | undefined
  const asked: { [K in Name]?: { at: number } } = {}

  async function renew<K extends Name>(name: K, user: User) {
    const mine = (asked[name] = { at: Date.now() })
    const value = await sources[name].load(user)
    if (asked[name] === mine) Object.assign(counters, { [name]: value })
  }

  let countedAt = 0
  /**
   * Asks for all that the member's level shows: soon after that, on a return `from` a screen, only for what may have changed
   * there; and only for what was last asked for `before` a moment. Returns what is on its way.
   */
  function load(user: User, { from, before = Infinity }: { from?: string; before?: number } = {}) {
    const onTheWay: { [K in Name]?: Promise<unknown> } = {}
    member = user
    const all = from === undefined || Date.now() - countedAt > old
    if (all) countedAt = Date.now()
    for (const name of Object.keys(sources) as Name[]) {
      const { levels, after } = sources[name]
      if ((levels && !levels.includes(user.level)) || Number(asked[name]?.at) >= before) continue
      if (all || !after || after.includes(from) || !(name in counters)) onTheWay[name] = renew(name, user).catch(() => undefined)
    }
    return onTheWay
  }

  const visible = useVisible()
  followChanges([...new Set(changed.flatMap(([by]) => by))], ({ kind }) => {
    const names = changed.filter(([by]) => by.includes(kind)).flatMap(([, names]) => names)
    for (const name of names) {
      delete counters[name]
      delete asked[name]
    }
    // what was sent before the member came here has been answered only now
    if (member && visible.value) load(member, { from: '' })
  })
  return { counters, load }
}
