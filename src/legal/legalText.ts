import { h, type FunctionalComponent } from 'vue'
import ShownText from './ShownText.vue'

export type TextName = keyof typeof import('./texts')

/** One of the texts, to be put into a box that scrolls. */
export const legalText = (name: TextName): FunctionalComponent => () => h(ShownText, { name })
