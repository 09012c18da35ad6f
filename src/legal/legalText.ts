import { defineAsyncComponent } from 'vue'

export type TextName = keyof typeof import('./texts')

/** One of the texts, to be put into a box that scrolls. */
export const legalText = (name: TextName) => defineAsyncComponent(() => import('./texts').then((texts) => texts[name]))
