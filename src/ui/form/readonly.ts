import { computed, inject, provide, type ComputedRef, type InjectionKey } from 'vue'

const key: InjectionKey<ComputedRef<boolean>> = Symbol('readonly')

/** Fields in a read-only group are read-only themselves, so that a preview is the same form. */
export function useReadonly(own: () => boolean | undefined) {
  const around = inject(key, undefined)
  return computed(() => own() || Boolean(around?.value))
}

export function provideReadonly(own: () => boolean | undefined) {
  provide(key, useReadonly(own))
}
