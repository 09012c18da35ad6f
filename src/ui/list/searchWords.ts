import { shallowRef } from 'vue'
import { storedText } from '@/core/stored'

/** The ten words searched last, newest first, kept on the phone under a key; a comma parts them. */
export function useSearchWords(key: string) {
  const kept = storedText(key)
  const words = shallowRef(kept.get()?.split(',').filter(Boolean) ?? [])
  return {
    words,
    add(word: string) {
      const text = word.trim()
      if (!text) return
      words.value = [text, ...words.value.filter((one) => one !== text)].slice(0, 10)
      kept.set(words.value.join())
    },
    clear() {
      words.value = []
      kept.remove()
    },
  }
}
