import { $http, tryAgain } from '@/core/servers/http'
import { orDone } from '@/core/servers/orDone'
import { flag, number, record } from '@/core/values/record'
import { readUser, type User } from '@/core/servers/session'

/**
 * Agreements by their code: 1 agricultural services, 2 sale, 3 distribution, 4 commitment, 8 quick pay, 10 privacy,
 * 11 user agreement, 12 fund entrustment, 13 year-card invitations, 14 material community
 */
type Code = 1 | 2 | 3 | 4 | 8 | 10 | 11 | 12 | 13 | 14

export const isSigned = async (agreementType: Code) =>
  flag((await $http.get<boolean>('/api/agreement/isSign', { params: { agreementType } })).data)

/** Records that the member has signed an agreement; resolves to what the server says about it. Signing again does no harm. */
export async function signAgreement(agreementType: Code) {
  const send = () => $http.post('/api/agreement/sign', { agreementType }, { form: true, unanswered: tryAgain })
  return (await orDone(send, () => isSigned(agreementType)))?.message ?? ''
}

const fetchCenter = async () => (await $http.get<User | null>('/api/user/getCenter')).data

/** Who signs; an address opened by itself may come before the first look at the member's record. */
const ownId = async () =>
  readUser()?.peopleId ?? number((await fetchCenter())?.peopleId)

/** Records the member's commitment to the platform's rules. */
export async function signPromise() {
  const partBId = await ownId()
  if (!partBId) return ''
  const send = () => $http.post('/api/user/signPromise', { partBId }, { unanswered: tryAgain })
  return (await orDone(send, async () => !flag((await fetchCenter())?.toPromise ?? true)))?.message ?? ''
}

/** Which agreements the member has accepted, as the list of them shows it. */
export type Accepted = ReturnType<typeof toAccepted>
const toAccepted = record({
  agreement1Flag: flag, agreement2Flag: flag, agreement3Flag: flag, agreement4Flag: flag, agreement8Flag: flag,
  agreement10Flag: flag, agreement11Flag: flag, agreement12Flag: flag, agreement14Flag: flag,
})

export async function fetchAccepted() {
  const { data } = await $http.get<Accepted | null>('/api/user/agreementList')
  return toAccepted(data ?? ({} as Accepted))
}
