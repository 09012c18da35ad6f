import { defineStore } from 'pinia'
import { formRegion } from '@/address'
import type { Basket } from './basket'

export const useBasket = defineStore('shopBasket', { state: () => ({ basket: undefined as Basket | undefined }) })

/** Where the orders go; the next one begins with it. */
export const useDelivery = defineStore('shopDelivery', { state: () => ({ receiver: '', phone: '', address: '', region: formRegion() }) })
