import { $http } from '@/core/servers/http'
import { text } from '@/core/values/record'

/** Sends the member the code that confirms a payment of nothing. */
export const sendPayCode = () => $http.get('/api/sms/pay')
/** the number that it goes to */
export const fetchPhone = async () => text((await $http.get<string | null>('/api/user/phone')).data)
