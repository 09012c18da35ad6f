import { $http } from '@/core/http'
import { list, text } from '@/core/record'

/** What many search for now. */
export const getHotTerms = async () => list((await $http.get<string[]>('/order/getSearchTerms?type=2')).data, text)
