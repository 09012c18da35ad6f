import type { Application } from '../approvals/api'

type Wish = Pick<Application, 'nickName' | 'level' | 'entryType' | 'transferImageUrl' | 'tryStatus' | 'lastDate' | 'auditStatus'>

function wishOf({ level, transferImageUrl, entryType }: Wish) {
  if (level === 1) return '申请【平台】的权限'
  if (level === 2) return '申请【经销商】的权限'
  if (!transferImageUrl && entryType === 7) return '提交了rozi入驻申请'
  if (!transferImageUrl && entryType === 6) return '提交了推广入驻申请'
  return '申请【客户】的权限'
}

/** Who has decided isn't asked to; the platform's refusal can be answered. */
export const isUndecided = ({ auditStatus }: Pick<Application, 'auditStatus'>) => !auditStatus || auditStatus === 7

/** An application in a sentence: who wants what, and until when it must be decided. */
export function sentenceOf(application: Wish): string {
  const { nickName, entryType, tryStatus, lastDate } = application
  const said = `${nickName}向您${entryType === 8 ? '提交了掌柜入驻申请' : wishOf(application)}`
  if (!isUndecided(application)) return said
  if (entryType !== 8 && tryStatus !== '0') return `${said}，请及时处理`
  return lastDate ? `${said}，请在${lastDate}前完成审核` : said
}
