import { reactive } from 'vue'
import { $http, type CallOptions, type Query } from '@/core/http'
import type { User } from '@/core/session'
import { formatDate, monthsBefore, today } from '@/core/time'
import { $tool } from '@/core/tool'

const day = (date: Date) => formatDate(date, 'yyyy-MM-dd')

const ask = async <T>(path: string, params?: Query, server?: CallOptions['server']) =>
  (await $http.get<T | null>(path, { params, server, client: server && 'vlmawx' })).data
const count = async (...call: Parameters<typeof ask>) => Number((await ask<{ count?: number }>(...call))?.count ?? 0)
const number = async (...call: Parameters<typeof ask>) => Number((await ask<number>(...call)) ?? 0)

/** Orders of a status since so many months ago. */
const orders = (orderStatus: string | number, months = 3, more: Query = {}) =>
  count('/api/order/getCount', {
    orderStatus, dateFrom: day(monthsBefore(today(), months)), dateTo: day(today()),
    commitFromPeopleId: '', keyowrd: '', commitToPeopleId: '', goodsId: '', ...more,
  })

/** True stands for a dot without a number. */
async function afterSales(): Promise<number | true> {
  const found = await ask<{ count?: number; completeCount?: number }>('/api/afterSale/getDCLCount')
  return found?.count || (found?.completeCount ? true : 0)
}

async function newStars() {
  try {
    return (await ask<number>('/api/stars/pop', { refresh: 'false' }) ?? 0) > 0
  } catch (error) {
    $tool.showFailure(error)
    return false
  }
}

interface Source<T> {
  load: (user: User) => Promise<T>
  /** levels that see it; all without it */
  levels?: User['level'][]
  /** asked again when the member returns from there; "*" from anywhere */
  after?: string
}
const source = <T>(load: Source<T>['load'], after?: string, levels?: Source<T>['levels']): Source<T> => ({ load, after, levels })
const members: User['level'][] = [2, 3]

const sources = {
  waitCount: source(() => orders(2, 3, { invalidStatus: 0 }), 'order'),
  commitCount: source(() => orders('3,4'), 'order', [2, 3, null]),
  exportCount: source(() => orders(5), 'order'),
  beenShippedCount: source(() => orders(6, 1), 'order', [2, 3, null]),
  todayCount: source(() => orders(6, 0), 'order', [1]),
  announcementCount: source(() => count('/api/announcement/getCount'), 'announcement'),
  unusedCouponCount: source(() => number('/api/coupon/unusedCount'), 'discountCoupon'),

  recordHelpBadge: source(() => number('/api/help/record/todoCount'), '*', [2]),
  dclCount: source(afterSales, 'afterSale', members),
  orderCount: source(() => number('/api/order/consumer/countUnpaid'), 'consumerOrder', members),
  showStarsFlag: source(newStars, 'myStars', members),
  notificationCount: source(({ peopleId }) => count('/ums/message/getCount', { peopleId }, 'content'), 'informationCenter', members),
  courseBadge: source(() => number('/bc/course/getCount', undefined, 'content'), 'classificationView', members),
  revenue: source(() => ask<{ totalProfits: number; balance: number }>('/api/myBill/myRevenue'), '*', members),
  /** how far the member's wallet is: 3 open */
  progress: source(async () => Number((await ask<{ my?: number | string }>('/api/user/profitSharing/permissionsAll'))?.my ?? 0), 'addTonly', members),
  staff: source(() => ask<{ customerNum: number; agentNum: number; totalSales: number }>('/api/marketingStaff'), 'newWorkbench', members),
}

type Name = keyof typeof sources
export type Counters = { [K in Name]?: Awaited<ReturnType<(typeof sources)[K]['load']>> }

/** The figures of the personal centre. One that can't be had keeps its last value. */
export function useCounters() {
  const counters = reactive<Counters>({})

  async function renew<K extends Name>(name: K, user: User) {
    const value = await sources[name].load(user)
    Object.assign(counters, { [name]: value })
  }

  /** Asks for all that the member's level shows; after a return only for what may have changed there. */
  function load(user: User, from?: string) {
    for (const name of Object.keys(sources) as Name[]) {
      const { levels, after } = sources[name]
      if (levels && !levels.includes(user.level)) continue
      if (from === undefined || after === from || after === '*') renew(name, user).catch(() => undefined)
    }
  }
  return { counters, load }
}
