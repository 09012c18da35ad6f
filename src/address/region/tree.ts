import { shallowRef } from 'vue'
import { wholeTree, type Region } from './api'

/** Provinces with everything below them; empty until a load has succeeded. */
export const regionTree = shallowRef<Region[]>([])

let loading: Promise<void> | undefined

/** Each form that opens asks anew; until the answer is there, it works with what the last one got. */
export function loadRegionTree() {
  loading ??= wholeTree()
    .then((tree) => void (regionTree.value = tree))
    .finally(() => (loading = undefined))
  return loading
}
