import { $http } from '@/core/http'
import { flag } from '@/core/record'
import { readUser } from '@/core/session'

/**
 * Agreements by their code: 1 agricultural services, 2 sale, 3 distribution, 4 commitment, 8 quick pay, 10 privacy,
 * 11 user agreement, 12 fund entrustment, 13 year-card invitations, 14 material community
 */
type Code = 1 | 2 | 3 | 4 | 8 | 10 | 11 | 12 | 13 | 14

/** Records that the member has signed an agreement; resolves to what the server says about it. */
export const signAgreement = async (agreementType: Code) =>
  (await $http.post('/api/agreement/sign', { agreementType }, { form: true })).message ?? ''

export const isSigned = async (agreementType: Code) =>
  flag((await $http.get<boolean>('/api/agreement/isSign', { params: { agreementType } })).data)

/** Records the member's commitment to the platform's rules. */
export const signPromise = async () =>
  (await $http.post('/api/user/signPromise', { partBId: readUser()?.peopleId })).message ?? ''
