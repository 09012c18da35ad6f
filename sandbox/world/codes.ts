import { room } from '.'
import { Refusal } from '../server/answer'

/** Every SMS says this. */
export const knownCode = '123456'

/**
 * SMS codes: `send`, then `use`, which refuses a wrong code. Each belongs to a purpose and a phone, so that a code for
 * signing in pays nothing, and opens one door once.
 */
export const codes = room(() => {
  const sent = new Set<string>()
  const key = (purpose: string, phone: string) => `${purpose} ${phone.replace(/\s/g, '')}`
  return {
    /** purposes are words of the caller's choice: "login", "pay", "withdraw" … */
    send(purpose: string, phone: string) {
      if (!/^1\d{10}$/.test(phone.replace(/\s/g, ''))) throw new Refusal('E001', '请输入正确手机号')
      sent.add(key(purpose, phone))
    },
    use(purpose: string, phone: string, code: string | undefined) {
      if (!sent.has(key(purpose, phone))) throw new Refusal('E002', '验证码已失效，请重新获取验证码')
      if (code?.trim() !== knownCode) throw new Refusal('E002', '验证码不正确')
      sent.delete(key(purpose, phone))
    },
  }
})
