import { $http, tryAgain } from '@/core/servers/http'
import { record, text } from '@/core/values/record'
import type { Identity } from '../identity/identity'
import { regionFields, type FormRegion } from '../region/formRegion'

/** What the server has of the member; "" is what it lacks. */
export type SavedProfile = ReturnType<typeof toSavedProfile>
const toSavedProfile = record({ realName: text, idType: text, idNo: text, address: text, ...regionFields })

export type ProfileBody = Identity & FormRegion & { address: string }

export async function getInfo() {
  const { data } = await $http.get<SavedProfile | null>('/api/user/getInfo')
  return data ? toSavedProfile(data) : undefined
}
/** Resolves to what the server says about it. Codes that nobody knows take no place of those that it has. */
async function send(path: string, profile: ProfileBody) {
  const unknown = profile.provinceCode ? {} : { provinceCode: undefined, cityCode: undefined, areaCode: undefined }
  return (await $http.post(path, { ...profile, ...unknown }, { unanswered: tryAgain })).message
}
export const finishInfo = (profile: ProfileBody) => send('api/user/finishInfo', profile)
export const updateAgreement = (profile: ProfileBody) => send('/api/user/updateAgreement', profile)
