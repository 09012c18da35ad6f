import { defineStore } from 'pinia'

export const useOrderList = defineStore('orderList', {
  state: () => ({
    /** the tab that opens */
    orderTabIndex: 0,
  }),
})
