import { ref, watch, type Ref } from 'vue'
import { useForm } from '@/core/screens/form'

/** What is changed in a sheet. Closing it by mistake loses nothing: the next time begins anew only after it was saved. */
export function useDraft<T>(name: string, shown: Ref<boolean>, given: () => T) {
  const draft = ref(given()) as Ref<T>
  let begun = JSON.stringify(draft.value)
  const isChanged = () => JSON.stringify(draft.value) !== begun
  const form = useForm(name, { draft }, { counts: () => shown.value })
  function begin() {
    draft.value = given()
    begun = JSON.stringify(draft.value)
    form.begin()
  }
  watch(shown, (on) => void (on && !isChanged() && begin()), { immediate: true })
  return {
    draft,
    saved() {
      begun = JSON.stringify(draft.value)
      form.partSent()
    },
  }
}
