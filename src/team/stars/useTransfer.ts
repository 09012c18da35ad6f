import { Failure } from '@/core/servers/http'
import { text, type Id } from '@/core/values/record'
import { useSettling } from '@/core/servers/settling'
import { formatDate, sentSince, serverNow } from '@/core/values/time'
import { giveStars, listStarChanges, type StarChange } from './api'

interface Transfer {
  transferNum: number
  transferTo: Id
  remarks: string
}

/**
 * All points that went out since then to that number. Remarks don't count: the server may shorten them or leave them out,
 * and who takes a transfer for not done gives twice.
 */
async function findTransfers({ transferNum }: Pick<Transfer, 'transferNum'>, at: number) {
  const day = (date: Date) => formatDate(date, 'yyyy-MM-dd')
  const days = { dateType: 2 as const, dateStr: `${day(sentSince(at))}至${day(serverNow())}`, kinds: [] }
  const found: StarChange[] = []
  // how many rows a page has is up to the server, and some answer behind their last one with that one again
  for (let number = 1, before = ''; ; number++) {
    const { rows } = await listStarChanges({ number, size: 20 }, days)
    if (!rows.length || JSON.stringify(rows) === before) break
    before = JSON.stringify(rows)
    found.push(...rows)
  }
  // what was spent on an order tells its number; the others have no name but what they say
  return found.filter(({ changeNum, orderNo }) => changeNum === -transferNum && !orderNo).map(({ createDate, flowContent }) => ({ id: createDate + flowContent, time: createDate }))
}

/** Gives points to another distributor, once. `unanswered` runs where it turned out that nothing was given. */
export function useTransfer(unanswered: () => void) {
  const settle = useSettling('starsTransfer', {
    word: '转账', keeps: ({ transferNum }: Transfer) => ({ transferNum }), names: ({ transferTo }) => [text(transferTo)], find: findTransfers,
  })
  async function give(transfer: Transfer, smsCode: string) {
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
  return Object.assign(give, { lookAhead: settle.lookAhead })
}
