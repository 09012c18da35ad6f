import { handover } from '@/core/screens/handover'
import type { BankCard } from '@/wallet'

/** The card that the member has picked for a transfer, by the transfer's id: what is chosen for one is never sent for another. */
export const useTransferCards = handover(() => ({ of: {} as Record<string, BankCard | undefined> }))
