import { $http } from '@/core/servers/http'
import { number, record, text } from '@/core/values/record'

/** Yuan that will be settled and that can be spent; nothing where the server doesn't tell. */
export type WalletHome = ReturnType<typeof toHome>
const toHome = record({
  unSettleAmount: number, allAmount: number,
  /** "" while none is bound */
  phone: text,
})
export const fetchHome = async () => toHome((await $http.get<WalletHome | null>('/api/yst/queryBalanceNew')).data ?? ({} as WalletHome))

/** After-sale cases have left the member owing money to the platform. */
export async function hasArrears() {
  const { data } = await $http.get<unknown>('/api/myBill/profitSharing/arrearsStatus')
  // it may also be a state or an amount: all but nothing means yes
  return !['', '0', 'false'].includes(text(data))
}
