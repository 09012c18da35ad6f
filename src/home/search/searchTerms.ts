import { shallowRef } from 'vue'
import { useSearchWords } from '@/ui/list/searchWords'
import { getHotTerms } from './api'

/** What the member searched for lately, and what many search for now. */
export function useSearchTerms(key: string) {
  const hot = shallowRef<string[]>([])
  getHotTerms().then((terms) => (hot.value = terms), () => {})
  return { ...useSearchWords(key), hot }
}
