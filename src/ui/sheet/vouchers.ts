import { reactive } from 'vue'

/** Pictures that prove something of one record, with those on their way. They outlive the sheet that shows them. */
export interface Vouchers {
  pictures: string[]
  uploading: number
}
export const vouchers = (pictures: string[] = []): Vouchers => reactive({ pictures, uploading: 0 })
export const keepOnly = ({ pictures }: Vouchers, left: string[]) => void pictures.splice(0, Infinity, ...left)
