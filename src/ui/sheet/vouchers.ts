import { computed, reactive } from 'vue'
import { useForm } from '@/core/screens/form'

/** Pictures that prove something of one record, with those on their way. They outlive the sheet that shows them. */
export interface Vouchers {
  pictures: string[]
  uploading: number
}
export const vouchers = (pictures: string[] = []): Vouchers => reactive({ pictures, uploading: 0 })
export const keepOnly = ({ pictures }: Vouchers, left: string[]) => void pictures.splice(0, Infinity, ...left)

/** Those of several records, by their ids. `known`: what the server has of one, joined. */
export function useVouchers(known: (id: string) => string) {
  const all = reactive(new Map<string, Vouchers>())
  const unsent = () => [...all].filter(([id, { pictures }]) => pictures.join() !== known(id)).map(([id, { pictures }]) => ({ id, pictures }))
  const kept = computed({ get: unsent, set: (earlier) => earlier.forEach(({ id, pictures }) => all.set(id, vouchers(pictures))) })
  useForm('vouchers', { kept })
  return all
}
