import { defineStore } from 'pinia'

/** `filed` rises with each application to leave that has arrived, also when the member went back before the answer. */
export const useExits = defineStore('exits', { state: () => ({ filed: 0 }) })
