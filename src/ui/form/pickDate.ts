import { h } from 'vue'
import { ask } from '@/core/screens/sheet'
import DatePicker from './DatePicker.vue'

/** Asks for a day "2025-06-18" beside what the screen shows; "" when the member has closed the sheet. */
export const pickDate = (title: string, modelValue = '', max?: string) =>
  ask('', (layer, answer) => h(DatePicker, { ...layer, title, modelValue, max, onPick: answer }))
