import { shallowRef, watch, type ShallowRef } from 'vue'
import type CodeButton from '@/ui/code/CodeButton.vue'

/**
 * What the server tells with an SMS code, such as its number. Code and number belong to one card and one phone: with another
 * they are worth nothing, and the next code needn't be waited for.
 */
export function useCodeProof<T>(sentFor: () => string, button: Readonly<ShallowRef<InstanceType<typeof CodeButton> | null>>) {
  const proof = shallowRef<T>()
  watch(sentFor, () => {
    proof.value = undefined
    button.value?.reset()
  })
  /** false where something else was typed or picked meanwhile */
  async function ask(send: () => Promise<T>) {
    const asked = sentFor()
    const told = await send()
    if (asked !== sentFor()) return false
    proof.value = told
    return true
  }
  return { proof, ask }
}
