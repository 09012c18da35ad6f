import { $http, tryAgain } from '@/core/servers/http'
import { flag } from '@/core/values/record'

/** Whether the platform may recommend the member to new customers. */
const recommendation = { switchType: '2', switchDesc: '1' }
export const isRecommended = async () => flag((await $http.get<string>('/api/switch/status', { params: recommendation })).data)
export const setRecommended = (on: boolean) =>
  $http.post('/api/switch/update', { ...recommendation, operationType: on ? '1' : '0' }, { form: true, unanswered: tryAgain })

/** Rejects while the platform is being upgraded. */
export const checkService = () => $http.get('/api/user/getCenter')
