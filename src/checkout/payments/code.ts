import { $http } from '@/core/http'

/** Sends the member the code that confirms a payment of nothing. */
export const sendPayCode = () => $http.get('/api/sms/pay')
/** the number that it goes to */
export const fetchPhone = async () => (await $http.get<string>('/api/user/phone')).data
