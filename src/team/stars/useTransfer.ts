import { Failure } from '@/core/servers/http'
import type { Id } from '@/core/values/record'
import { useSettling } from '@/core/servers/settling'
import { formatDate, sentSince, serverNow } from '@/core/values/time'
import { giveStars, listStarChanges } from './api'

interface Transfer {
  transferNum: number
  transferTo: Id
  remarks: string
}

/**
 * Whether points went out since then. Remarks don't count: the server may shorten them or leave them out, and who takes a
 * transfer for not done gives twice.
 */
async function isTransferred({ transferNum }: Transfer, at: number) {
  const since = sentSince(at)
  const day = (date: Date) => formatDate(date, 'yyyy-MM-dd')
  const start = formatDate(since, 'yyyy-MM-dd hh:mm:ss')
  const days = { dateType: 2 as const, dateStr: `${day(since)}至${day(serverNow())}`, kinds: [] }
  for (let number = 1; ; number++) {
    const { rows } = await listStarChanges({ number, size: 20 }, days)
    // what was spent on an order tells its number
    if (rows.some(({ changeNum, orderNo, createDate }) => changeNum === -transferNum && !orderNo && createDate >= start.slice(0, createDate.length))) return true
    if (rows.length < 20) return false
  }
}

/** Gives points to another distributor, once. `unanswered` runs where it turned out that nothing was given. */
export function useTransfer(unanswered: () => void) {
  const settle = useSettling<Transfer>('starsTransfer', { word: '转账', isDone: isTransferred })
  return async (transfer: Transfer, smsCode: string) => {
    let isLost = false
    try {
      await settle(transfer, (what) => giveStars(what, smsCode).catch((error) => {
        isLost = error instanceof Failure && error.noReply
        throw error
      }))
    } catch (error) {
      if (isLost && error instanceof Failure && error.message) unanswered()
      throw error
    }
  }
}
