import type { Application } from '../approvals/api'

type Wish = Pick<Application, 'nickName' | 'level' | 'entryType' | 'transferImageUrl' | 'tryStatus' | 'lastDate' | 'auditStatus'>

function wishOf({ level, transferImageUrl, entryType }: Wish) {
  if (level === 1) return '申请【平台】的权限'
  if (level === 2) return '申请【经销商】的权限'
  if (!transferImageUrl && entryType === 7) return '提交了rozi入驻申请'
  if (!transferImageUrl && entryType === 6) return '提交了推广入驻申请'
  return '申请【客户】的权限'
}

/** Said after a sentence that asks for a decision: there is none to make any more. The platform's refusal can be answered. */
export function outcomeOf({ auditStatus }: Pick<Application, 'auditStatus'>) {
  if (!auditStatus || auditStatus === 7) return ''
  return auditStatus === 5 ? '（已取消）' : '（已处理）'
}

/** An application in a sentence: who wants what, and until when it must be decided. */
export function sentenceOf(application: Wish): string {
  const { nickName, entryType, tryStatus, lastDate } = application
  const inTime = `，请在${lastDate}前完成审核`
  const outcome = outcomeOf(application)
  if (entryType === 8) return `${nickName}向您提交了掌柜入驻申请${lastDate ? inTime : ''}${outcome}`
  return `${nickName}向您${wishOf(application)}${tryStatus === '0' ? inTime : '，请及时处理'}${outcome}`
}
