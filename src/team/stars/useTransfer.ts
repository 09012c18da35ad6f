import { $http, Failure } from '@/core/http'
import type { Id } from '@/core/record'
import { useSettling } from '@/core/settling'
import { formatDate, serverNow } from '@/core/time'
import { listStarChanges } from './api'

interface Transfer {
  transferNum: number
  transferTo: Id
  remarks: string
}

/** Whether points went out since then. The server writes whole seconds, and its clock is known to one. */
async function isTransferred({ transferNum, remarks }: Transfer, at: number) {
  const since = serverNow(at - 2000)
  const day = (date: Date) => formatDate(date, 'yyyy-MM-dd')
  const { rows } = await listStarChanges({ number: 1, size: 20 }, { dateType: 2, dateStr: `${day(since)}至${day(serverNow())}`, kinds: [] })
  // what was spent on an order tells its number
  return rows.some((one) => one.changeNum === -transferNum && !one.orderNo && one.remarks === remarks && one.createDate >= formatDate(since, 'yyyy-MM-dd hh:mm:ss'))
}

export const sendTransferCode = () => $http.get('/api/sms/starsTransfer')

/** Gives points to another distributor, once. `unanswered` runs where it turned out that nothing was given. */
export function useTransfer(unanswered: () => void) {
  const settle = useSettling<Transfer>('starsTransfer', { word: '转账', isDone: isTransferred })
  return async (transfer: Transfer, smsCode: string) => {
    let isLost = false
    try {
      await settle(transfer, (what) => $http.post('/api/stars/transfer', { smsCode, ...what }).catch((error) => {
        isLost = error instanceof Failure && error.noReply
        throw error
      }))
    } catch (error) {
      if (isLost && error instanceof Failure && error.message) unanswered()
      throw error
    }
  }
}
