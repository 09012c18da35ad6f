import { defineStore } from 'pinia'
import { formRegion, type ReceiverFields } from '@/address'
import { stored } from '@/core/phone/stored'
import type { Basket } from './basket'

export const useBasket = defineStore('shopBasket', { state: () => ({ basket: undefined as Basket | undefined }) })

const nowhere = () => ({ receiver: '', phone: '', address: '', region: formRegion() })
const kept = stored<ReturnType<typeof nowhere>>('shopDelivery', 'draft')

/** Where the orders go; the next one begins with it, also when the phone has loaded the page anew. */
export const useDelivery = defineStore('shopDelivery', {
  state: () => kept.get() ?? nowhere(),
  actions: {
    take(typed: ReceiverFields) {
      const place = { ...nowhere(), ...typed }
      this.$patch(place)
      kept.set(place)
    },
  },
})
