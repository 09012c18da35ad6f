import { defineStore } from 'pinia'
import { storedText } from '@/core/phone/stored'
import type { LowerMember } from './api'

/** The shopkeeper whose row was tapped; `exits` rises with each answer about somebody leaving, also when it comes late. */
export const useOpenedMember = defineStore('openedMember', { state: () => ({ member: undefined as LowerMember | undefined, exits: 0 }) })

/** "1": somebody of the team was taken off the platform or called back, so its lists are outdated. */
export const needRefresh = storedText('needRefresh', 'login')
