import { flag, text } from '@/core/values/record'

export const paidBackFields = {
  /** such as "上家已退款/下家未退款" */
  refundStatus: text,
  /** a refund failed */
  showUnpaid: flag,
  /** the member has to pay back the one below */
  refundLowerFlag: flag,
  refundSuccessTimeParent: text, refundSuccessTimeLower: text,
}
/** How far money has got that goes back along the chain of members. */
export type PaidBack = { [K in keyof typeof paidBackFields]: ReturnType<(typeof paidBackFields)[K]> }

/** When the one below got their money. */
export type PaidNow = { refundSuccessTimeLower?: string | null } | null

/** The member has just paid back the one below. */
export function notePaidBelow(row: PaidBack, paid: PaidNow) {
  row.refundStatus = row.refundStatus.replace(/^(上家[未已]退款\/)?下家未退款$/, '$1下家已退款')
  row.refundLowerFlag = false
  row.refundSuccessTimeLower = text(paid?.refundSuccessTimeLower)
}
