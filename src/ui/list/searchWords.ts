import { shallowRef } from 'vue'
import { stored } from '@/core/stored'

/** The ten words searched last, newest first, kept on the phone under a key. */
export function useSearchWords(key: string) {
  const kept = stored<string[]>(key)
  const words = shallowRef(kept.get() ?? [])
  return {
    words,
    add(word: string) {
      const text = word.trim()
      if (!text) return
      words.value = [text, ...words.value.filter((one) => one !== text)].slice(0, 10)
      kept.set(words.value)
    },
    clear() {
      words.value = []
      kept.remove()
    },
  }
}
