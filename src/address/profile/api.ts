import { $http } from '@/core/http'
import type { Identity } from '../identity/identity'
import type { FormRegion, RegionNames } from '../region/formRegion'

/** What the server has of the member; fields that it lacks are null or absent. */
export type SavedProfile = {
  [Key in keyof RegionNames | keyof Identity | 'address']?: string | number | null
}

export type ProfileBody = Identity & FormRegion & { address: string }

export const getInfo = async () => (await $http.get<SavedProfile | null>('/api/user/getInfo')).data ?? {}
/** Resolves to what the server says about it. */
const send = async (path: string, profile: ProfileBody) => (await $http.post(path, profile)).message
export const finishInfo = (profile: ProfileBody) => send('api/user/finishInfo', profile)
export const updateAgreement = (profile: ProfileBody) => send('/api/user/updateAgreement', profile)
