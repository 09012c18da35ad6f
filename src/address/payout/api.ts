import type { LocalFile } from '@/core/phone/bridge'
import { $http, tryAgain } from '@/core/servers/http'
import { record, text } from '@/core/values/record'
import type { Account } from './payout'

/** Who the bank knows the member as. */
export type BankProfile = ReturnType<typeof toBankProfile>

const toBankProfile = record({ realName: text, idNo: text, phone: text })
export async function bankProfile() {
  const { data } = await $http.get<BankProfile | null>('/api/bank/getUserInfo')
  return data ? toBankProfile(data) : undefined
}

export function certify({ realName, idNo, phone }: BankProfile, account: Account, front: LocalFile, reverse: LocalFile) {
  const form = new FormData()
  const photo = (name: string, { blob, name: fileName }: LocalFile) => blob && form.append(name, blob, fileName)
  form.append('accountNo', account.accountNo)
  form.append('accountBankNo', account.accountBankNo)
  form.append('bankName', account.accountBank)
  photo('front', front)
  form.append('idNo', idNo)
  form.append('phone', phone)
  form.append('realName', realName)
  photo('reverse', reverse)
  return $http.post('/api/standingBook/auth', form, { unanswered: tryAgain })
}
