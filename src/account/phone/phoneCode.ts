import { reactive } from 'vue'
import { bare, checkMobile } from '@/core/values/text'
import { $tool } from '@/core/screens/tool'
import { sendPhoneCode } from '../api'

interface Options {
  /** what is wrong with a number, when a code is asked for or when both are sent; nothing when it may be used */
  problem?: (phone: string, asking: boolean) => string | undefined
  /** what happens between the tap and the request for a code */
  before?: () => Promise<void>
  /** said instead of the server's words when no code could be sent */
  failed?: string
}

/** A mobile number and the SMS code that proves it, as they are typed. */
export function usePhoneCode({
  problem = (phone) => (checkMobile(phone) ? undefined : '请输入正确手机号'),
  before,
  failed,
}: Options = {}) {
  const typed = reactive({ phone: '', verificationCode: '' })

  /** Has a code sent to the number; false when there is none and the member knows why. */
  async function sendCode() {
    const { phone } = typed
    const wrong = problem(phone, true)
    if (wrong) {
      $tool.showMessage(wrong)
      return false
    }
    await before?.()
    const request = sendPhoneCode(phone)
    if (!failed) return request
    return request.catch(() => {
      $tool.showMessage(failed)
      return false
    })
  }

  /** Both ready to be sent; nothing when one is wrong, which the member is told. */
  function proof() {
    const { phone } = typed
    const verificationCode = bare(typed.verificationCode)
    const wrong = problem(phone, false) ?? (verificationCode.length === 6 ? undefined : '请输入正确的验证码')
    if (!wrong) return { phone, verificationCode }
    $tool.showMessage(wrong)
    return undefined
  }

  return { typed, sendCode, proof }
}
