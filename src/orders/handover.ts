import { defineStore } from 'pinia'

/** What other screens tell the order list before they open it. */
export const useOrdersHandover = defineStore('ordersHandover', {
  state: () => ({
    /** tab on which the list opens, unless the member comes back to it */
    orderTabIndex: 0,
    /** filters to open with; null for none */
    queryParam: {} as Record<string, unknown> | null,
    /** "1": the rows have changed elsewhere, so that even a return loads them anew */
    needRefersh: '',
  }),
})
