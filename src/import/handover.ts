import { defineStore } from 'pinia'

/** What other screens hand to order import, to prize addresses and to deliveries by the pallet; whoever takes it empties it. */
export const useImportHandover = defineStore('importHandover', {
  state: () => ({
    /** addresses picked on the address history, each "address，receiver，phone" */
    selectHistoryaddress: [] as string[],
    /** id of the chosen spec; "" for none */
    selectGuige: '' as string | number,
  }),
})
