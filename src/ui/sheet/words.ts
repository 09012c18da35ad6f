import { computed, ref, shallowRef, watch, type Ref } from 'vue'
import { useForm } from '@/core/screens/form'
import { useField } from '@/core/screens/entries'

/**
 * What is typed into a dialog. Going back leaves the words there for the next time, and so does `cancel` for a `draft`; else it
 * drops them. A tap beside the dialog, as people put the keyboard away, should do nothing while something `isTyped`. `name` tells
 * the dialogs of one screen apart: where the phone loads the page anew, the words are there when theirs is opened again.
 */
export function useWords(name: string, shown: Ref<boolean>, given: () => string | undefined, draft: () => boolean = () => false) {
  const begun = shallowRef('')
  const words = ref('')
  const entered = useField(() => words.value, { counts: () => shown.value })
  const form = useForm(name, { words }, { counts: () => shown.value })
  watch(shown, (on) => {
    if (!on || words.value !== begun.value) return
    words.value = begun.value = given() ?? ''
    form.begin()
  }, { immediate: true })
  return {
    words: computed({ get: () => words.value, set: (typed: string) => void (words.value = entered(typed)) }),
    isTyped: computed(() => words.value !== begun.value),
    cancel() {
      if (!draft()) words.value = begun.value
      shown.value = false
    },
    /** they were taken over: the next time begins anew */
    done() {
      begun.value = words.value
      form.partSent()
      shown.value = false
    },
  }
}
