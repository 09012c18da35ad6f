/** How far money has got that goes back along the chain of members. */
export interface PaidBack {
  /** such as "上家已退款/下家未退款" */
  refundStatus?: string
  /** a refund failed */
  showUnpaid?: boolean | number
  /** 1 while the member has to pay back the one below */
  refundLowerFlag: string | number
  refundSuccessTimeParent?: string
  refundSuccessTimeLower?: string
}

/** The member has just paid back the one below. */
export function notePaidBelow(row: PaidBack, { refundSuccessTimeLower }: { refundSuccessTimeLower: string }) {
  row.refundStatus = row.refundStatus?.replace(/^(上家[未已]退款\/)?下家未退款$/, '$1下家已退款')
  row.refundLowerFlag = '0'
  row.refundSuccessTimeLower = refundSuccessTimeLower
}
