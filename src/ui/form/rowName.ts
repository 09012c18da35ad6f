import type { InjectionKey } from 'vue'

/** What a form's row is called, for fields whose buttons are the same in each row. */
export const rowName: InjectionKey<() => string> = Symbol('rowName')
