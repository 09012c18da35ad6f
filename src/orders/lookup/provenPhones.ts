import { stored } from '@/core/phone/stored'

/** Phones that were proved on this device, newest first, each with its code: the server takes that one again. */
const phoneArr = stored<{ phone: string; code: string }[]>('phoneArr', 'login')

const others = (phone: string) => (phoneArr.get() ?? []).filter((one) => one.phone !== phone)

export const codeOf = (phone: string) => phoneArr.get()?.find((one) => one.phone === phone)?.code ?? ''
export const keepCode = (phone: string, code: string) => phoneArr.set([{ phone, code }, ...others(phone)])
export const forgetCodes = phoneArr.remove
export const forgetCode = (phone: string) => phoneArr.set(others(phone))
