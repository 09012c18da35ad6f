import { ref } from 'vue'
import { useBatch } from '../lines/useBatch'
import { emptyRecipient } from './recipient'

/** The three ways to name customers: lines of text, one recognised from a text, one typed into a form. */
export type Way = 'batch' | 'recognition' | 'form'

/** What the member has entered so far. Recognition and form share one recipient. */
export function useEntry() {
  const way = ref<Way>('batch')
  const batch = useBatch()
  const recipient = ref(emptyRecipient())
  const pasted = ref('')

  function clearRecipient() {
    recipient.value = emptyRecipient()
    pasted.value = ''
  }

  return {
    way, batch, recipient, pasted, clearRecipient,
    /** Empties the way that is open. */
    clear: () => (way.value === 'batch' ? batch.clear() : clearRecipient()),
  }
}

export type Entry = ReturnType<typeof useEntry>
