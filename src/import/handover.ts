import { defineStore } from 'pinia'

/** What other screens hand to the order-import page, and what it keeps while an address page is open. */
export const useImportHandover = defineStore('importHandover', {
  state: () => ({
    /** addresses picked on the address history, each "address，receiver，phone" */
    selectHistoryaddress: [] as string[],
    /** the recipients typed so far */
    historyImport: '',
    /** id of the chosen spec; "" for none */
    selectGuige: '' as string | number,
  }),
})
