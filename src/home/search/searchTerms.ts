import { shallowRef } from 'vue'
import { token } from '@/core/servers/session'
import { useSearchWords } from '@/ui/list/searchWords'
import { getHotTerms } from './api'

/** What the member searched for lately, and what many search for now. */
export function useSearchTerms(key: string) {
  const hot = shallowRef<string[]>([])
  // a visitor searches without them, and isn't sent to the login
  if (token.get()) getHotTerms().then((terms) => (hot.value = terms), () => {})
  return { ...useSearchWords(key), hot }
}
