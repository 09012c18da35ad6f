import { defineStore } from 'pinia'
import type { Ranked } from '../ranks/api'

/** Who gets points: the ranking tells the form. */
export const useStarsHandover = defineStore('starsHandover', {
  state: (): { receiver?: Ranked } => ({ receiver: undefined }),
})
