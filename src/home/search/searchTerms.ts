import { shallowRef } from 'vue'
import { $http } from '@/core/http'
import { token } from '@/core/session'
import { useSearchWords } from '@/ui/list/searchWords'

/** What the member searched for lately, and what many search for now. */
export function useSearchTerms(key: string) {
  const hot = shallowRef<string[]>([])
  // a visitor searches without them, and isn't sent to the login
  if (token.get()) $http.get<string[] | null>('/order/getSearchTerms?type=2').then(({ data }) => (hot.value = data ?? []), () => {})
  return { ...useSearchWords(key), hot }
}
