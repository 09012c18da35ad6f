import { computed, ref, shallowRef, type Ref } from 'vue'
import { sameId } from '@/core/values/record'
import { Failure } from '@/core/servers/http'
import { latest } from '@/core/servers/requests'
import { findGroups, type GroupFound } from '../api'
import type { Chip } from './material'

export const holds = (chips: Chip[], { id }: Pick<Chip, 'id'>) => chips.some((chip) => sameId(chip.id, id))

/** What a search has found, with what is chosen before it: also what the search didn't find. */
export function chosenFirst(found: Chip[], chosen: Chip[], typed: string): Chip[] {
  if (typed.trim()) return [...chosen.filter((chip) => !holds(found, chip)), ...found]
  return [...chosen, ...found.filter((chip) => !holds(chosen, chip))]
}

/** Material groups as they are looked for and ticked. */
export function useGroups(chosen: Ref<Chip[]>, toRow: (group: GroupFound) => Chip, arrange: (found: Chip[], chosen: Chip[], typed: string) => Chip[] = (found) => found) {
  const typed = ref('')
  const rows = shallowRef<Chip[]>([])
  const find = latest(findGroups)
  const failure = shallowRef<Failure>()
  return {
    typed,
    rows,
    /** what an empty list means */
    state: computed(() => (failure.value ? failure.value.message : find.busy ? '正在查找…' : '没有找到相关的素材组')),
    /** what can't be found now leaves the rows as they are */
    async search() {
      const word = typed.value
      failure.value = undefined
      const found = await find(word).catch((error: Failure) => void (failure.value = error))
      if (found) rows.value = arrange(found.map(toRow), chosen.value, word)
    },
    tick(row: Chip) {
      chosen.value = holds(chosen.value, row) ? chosen.value.filter(({ id }) => !sameId(id, row.id)) : [...chosen.value, row]
    },
  }
}
