import { defineStore } from 'pinia'

/** A withdrawal was sent: the account that was shown before it may be out of date. */
export const useRewardsMoved = defineStore('rewardsMoved', { state: () => ({ moved: false }) })
