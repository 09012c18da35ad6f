import { ref, watch, type Ref } from 'vue'
import { useEntries } from '@/core/screens/entries'
import { outlivesReload } from '@/core/screens/reload'

/** What is changed in a sheet. Closing it by mistake loses nothing: the next time begins anew only after it was saved. */
export function useDraft<T>(name: string, shown: Ref<boolean>, given: () => T) {
  const draft = ref(given()) as Ref<T>
  let begun = JSON.stringify(draft.value)
  const isChanged = () => JSON.stringify(draft.value) !== begun
  const again = outlivesReload(name, { draft }, { counts: () => shown.value })
  function begin() {
    draft.value = given()
    begun = JSON.stringify(draft.value)
    again()
  }
  watch(shown, (on) => void (on && !isChanged() && begin()), { immediate: true })
  useEntries(() => shown.value && isChanged())
  return {
    draft,
    saved() {
      begun = JSON.stringify(draft.value)
      again()
    },
  }
}
