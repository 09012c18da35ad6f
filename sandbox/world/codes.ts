import { room } from '.'
import { Refusal } from '../server/answer'

/** Every SMS says this. */
const knownCode = '123456'

/**
 * SMS codes: `send`, then `use`, which refuses a wrong code. Each belongs to a purpose, a phone and its own transaction
 * number, so that a code for signing in pays nothing, and opens one door once. A newer one takes the older one's place.
 */
export const codes = room(() => {
  const sent = new Map<string, string>()
  const key = (purpose: string, phone: string) => `${purpose} ${phone.replace(/\s/g, '')}`
  let count = 0

  /** Refuses a wrong code; where the caller was told a transaction number, only its own code counts. */
  function check(purpose: string, phone: string, code: string | undefined, number = sent.get(key(purpose, phone))) {
    if (!number || sent.get(key(purpose, phone)) !== number) throw new Refusal('E002', '验证码已失效，请重新获取验证码')
    if (code?.trim() !== knownCode) throw new Refusal('E002', '验证码不正确')
  }
  return {
    /** purposes are words of the caller's choice: "login", "pay", "withdraw" … Returns the transaction number. */
    send(purpose: string, phone: string): string {
      if (!/^1\d{10}$/.test(phone.replace(/\s/g, ''))) throw new Refusal('E001', '请输入正确手机号')
      const number = `S${++count}`
      sent.set(key(purpose, phone), number)
      return number
    },
    check,
    /** the same, once */
    use(...proof: Parameters<typeof check>) {
      check(...proof)
      sent.delete(key(proof[0], proof[1]))
    },
  }
})
