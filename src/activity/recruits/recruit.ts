import type { Recruit } from '../api'

const entries: Partial<Record<number, string>> = {
  1: '338入驻', 2: '135.2入驻', 3: '员工入驻', 4: '审核入驻', 5: '残疾人入驻', 6: '推广入驻', 7: 'rozi入驻', 8: '年卡入驻', 10: '388入驻',
}
const left = 2

/** How somebody recommended has come, how far they are, and the stamp on their row. */
export function recruitView({ entryType, storeEntry, auditStatus, activeStatus, refundStatus, entryTime }: Recruit, counted = false) {
  const isIn = auditStatus === 1 && (entryType !== 8 || activeStatus === 1)
  const states = [
    (isIn || refundStatus === left) && `${counted ? '达成' : '入驻'}时间：${entryTime}`,
    auditStatus === 0 && '待审核',
    auditStatus === 2 && '已拒绝',
    auditStatus === 1 && activeStatus === 0 && '已通过待开启',
  ]
  return {
    entry: counted && entryType === 4 && storeEntry !== 0 ? '' : (entries[entryType ?? 0] ?? ''),
    state: states.filter(Boolean).join(' '),
    stamp: refundStatus === left ? 'newIcon/investmentIncentive2.png' : isIn ? `newIcon/investmentIncentive${counted ? 3 : 1}.png` : '',
    /** what it reads */
    stamped: refundStatus === left ? '已退款' : counted ? '已达成' : '已入驻',
  }
}
