import { shallowRef } from 'vue'
import { storedText } from '@/core/phone/stored'

/** The words searched last, newest first, kept on the phone under a key; `between` parts them there. */
export function useSearchWords(key: string, { most = 10, between = ',' } = {}) {
  const kept = storedText(key, 'login')
  const words = shallowRef(kept.get()?.split(between).filter(Boolean) ?? [])
  return {
    words,
    add(word: string) {
      const text = word.trim()
      if (!text) return
      words.value = [text, ...words.value.filter((one) => one !== text)].slice(0, most)
      kept.set(words.value.join(between))
    },
    clear() {
      words.value = []
      kept.remove()
    },
  }
}
