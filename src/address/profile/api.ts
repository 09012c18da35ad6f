import { $http } from '@/core/http'
import type { Identity } from '../identity/identity'
import type { FormRegion, RegionNames } from '../region/formRegion'

/** What the server has of the member; fields that it lacks are null or absent. */
export type SavedProfile = {
  [Key in keyof RegionNames | keyof Identity | 'address']?: string | number | null
}

export type ProfileBody = Identity & FormRegion & { address: string }

export const getInfo = async () => (await $http.get<SavedProfile | null>('/api/user/getInfo')).data ?? {}
/** Both resolve to what the server says about it. */
export const finishInfo = async (profile: ProfileBody) => (await $http.post('api/user/finishInfo', profile)).message
export const updateAgreement = async (profile: ProfileBody) => (await $http.post('/api/user/updateAgreement', profile)).message
