import { $http } from '@/core/servers/http'
import { list, text } from '@/core/values/record'

/** What many search for now. */
export const getHotTerms = async () => list((await $http.get<string[]>('/order/getSearchTerms?type=2')).data, text)
