import { $http, tryAgain } from '@/core/servers/http'
import { amount, count, list, record, text, type Id } from '@/core/values/record'
import { toCard, type BankCard } from '@/wallet'

/** Names a transfer, and the order or case that it belongs to. */
export type TransferKeys = Partial<Record<'transferId' | 'id' | 'orderNo' | 'peopleId', string>>
export function transferKeys({ transferId, id, orderNo, peopleId }: TransferKeys): TransferKeys {
  if (id) return { id, transferId }
  return orderNo ? { orderNo, peopleId, transferId } : { transferId }
}

/** Money on its way to a member's bank account. */
export type Transfer = ReturnType<typeof toTransfer>
const toTransfer = record({
  /** state in a word, and what it means */
  templateStatus: text,
  templateTitle: text, transferBusinessType: text, transferAmount: text, endTime: text, transferAccountName: text,
  transferAccountNo: text, transferError: text,
  /** "0": the member has yet to name an account */
  commitBankStatus: text,
})

/** The order or case that money is paid for. */
export type PaidCase = ReturnType<typeof toPaidCase>
const toPaidCase = record({
  goodsImageUrl: text, goodsName: text, retailPrice: amount, goodsPieces: count,
  /** 0 also where the server doesn't tell */
  goodsAmountShipping: count,
  /** 0 where nothing is refunded */
  refundStatus: count,
  orderNo: text, orderNos: (numbers: string[] | null) => list(numbers, text), commitFromPeopleName: text, commitToPeopleName: text,
})

export interface TransferDetail {
  bankTransfer: Transfer
  /** the account on record */
  bankInfo?: BankCard
  afterSale?: PaidCase
  orderD?: PaidCase
}
export async function fetchTransfer(keys: TransferKeys): Promise<TransferDetail> {
  const { data } = await $http.get<{ [K in keyof TransferDetail]?: TransferDetail[K] | null } | null>('/api/bank/getTransfer', { params: keys })
  const { bankTransfer, bankInfo, afterSale, orderD } = data ?? {}
  return {
    bankTransfer: toTransfer(bankTransfer ?? ({} as Transfer)),
    bankInfo: bankInfo?.bankNo ? toCard(bankInfo) : undefined,
    afterSale: afterSale ? toPaidCase(afterSale) : undefined,
    orderD: orderD ? toPaidCase(orderD) : undefined,
  }
}

export const nameAccount = (transferId: Id, { bankNo, accountName, bankName }: BankCard) =>
  $http.post('/api/bank/commitBankInfo', { id: transferId, transferAccountNo: bankNo, transferAccountName: accountName, transferAccountBank: bankName })

/** Where prizes in money are paid to. */
export type PrizeAccount = ReturnType<typeof toPrizeAccount>
const toPrizeAccount = record({ accountName: text, accountNo: text, accountBank: text })
export const fetchPrizeAccount = async () =>
  toPrizeAccount((await $http.get<PrizeAccount | null>('/api/user/getAccount')).data ?? ({} as PrizeAccount))
/** Sent again, it only says the same. */
export const savePrizeAccount = async (account: PrizeAccount) => (await $http.post('/api/user/bindAccount', account, { unanswered: tryAgain })).message
