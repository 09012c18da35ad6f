import { $http } from '@/core/http'
import { flag, number, record, text } from '@/core/record'

/** Yuan that will be settled and that can be spent; nothing where the server doesn't tell. */
export interface WalletHome {
  unSettleAmount: number | undefined
  allAmount: number | undefined
  /** "" while none is bound */
  phone: string
}
const toHome = record<WalletHome>({ unSettleAmount: number, allAmount: number, phone: text })
export const fetchHome = async () => toHome((await $http.get<WalletHome | null>('/api/yst/queryBalanceNew')).data ?? ({} as WalletHome))

/** After-sale cases have left the member owing money to the platform. */
export const hasArrears = async () => flag((await $http.get<boolean | null>('/api/myBill/profitSharing/arrearsStatus')).data)
