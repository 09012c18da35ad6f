import { defineStore } from 'pinia'

/** Counts the withdrawals of rewards that have ended, well or not: the account may have changed with each. */
export const useWithdrawals = defineStore('rewardWithdrawals', { state: () => ({ ended: 0 }) })
