import { ref, watch, type Ref } from 'vue'
import { useEntries } from '@/core/screens/entries'

/** What is changed in a sheet. Closing it by mistake loses nothing: the next time begins anew only after it was saved. */
export function useDraft<T>(shown: Ref<boolean>, given: () => T) {
  const draft = ref(given()) as Ref<T>
  let begun = JSON.stringify(draft.value)
  const isChanged = () => JSON.stringify(draft.value) !== begun
  function begin() {
    draft.value = given()
    begun = JSON.stringify(draft.value)
  }
  watch(shown, (on) => void (on && !isChanged() && begin()), { immediate: true })
  useEntries(() => shown.value && isChanged())
  return { draft, saved: () => void (begun = JSON.stringify(draft.value)) }
}
