import { imageUrl } from '@/core/servers/settings'

/** A picture, font or sound of this report. */
export const inFolder = (file: string) => imageUrl(`newIcon/annualBill2022/${file}`)
