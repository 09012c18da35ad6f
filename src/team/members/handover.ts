import { defineStore } from 'pinia'
import type { LowerMember } from './api'

/** The shopkeeper whose row was tapped. */
export const useOpenedMember = defineStore('openedMember', { state: () => ({ member: undefined as LowerMember | undefined }) })
