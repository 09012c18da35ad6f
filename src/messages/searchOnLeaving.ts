import { ref } from 'vue'
import type { List } from '@/ui/list/list'

/** A search field whose words hold once it is left. Whoever asks for the same again wants to see what is new. */
export function searchOnLeaving(filter: { keyword: string }, list: () => Pick<List, 'loading' | 'refresh' | 'restart'>) {
  const typed = ref(filter.keyword)
  function leave() {
    if (filter.keyword === typed.value) return
    filter.keyword = typed.value
    void list().restart()
  }
  const search = () => (filter.keyword === typed.value && !list().loading ? void list().refresh() : leave())
  return { typed, search, leave }
}
