import { computed, ref, type Ref } from 'vue'
import { maskIdNo } from '@/core/values/text'
import type { CashClaim } from './api'

/** The identity number of a claim as its field shows it: while `covered`, it is the one on record, which is shown in part and sent whole. */
export function useCoveredId(form: Ref<CashClaim>) {
  const covered = ref(false)
  const idNo = computed({
    get: () => (covered.value ? maskIdNo(form.value.idNo) : form.value.idNo),
    set(typed) {
      // whoever changes a covered number types it anew
      const added = covered.value ? typed.replace(maskIdNo(form.value.idNo), '') : typed
      covered.value = false
      form.value.idNo = added.includes('*') ? '' : added
    },
  })
  return { covered, idNo }
}
