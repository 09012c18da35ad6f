import { computed, reactive, ref } from 'vue'
import { tellChange } from '@/core/screens/changes'
import { once } from '@/core/servers/requests'
import { router } from '@/core/screens/router'
import { $tool } from '@/core/screens/tool'
import { useList, type Page } from '@/ui/list/list'
import { listLower, setVisible, type LowerKind, type LowerMember } from './api'
import { useOpenedMember } from './handover'
import { lowerQuery, plainFilter, type LowerQuery } from './lowerFilter'

/** The shopkeepers below the member, formal ones and interns apart. */
export function useShopkeepers() {
  const kind = ref<LowerKind>('formal')
  const intern = computed(() => kind.value === 'intern')
  const filter = ref(plainFilter(false))
  /** rises when the drawer has to forget what was typed and unfolded */
  const resets = ref(0)

  const list = useList(
    ({ number }: Page<unknown>, { of, query }: { of: LowerKind; query: LowerQuery }) => listLower(of, query, number),
    { query: () => ({ of: kind.value, query: lowerQuery(filter.value, intern.value) }), id: 'peopleId', of: 'member' },
  )

  /** Starts again without filters; interns keep their order. */
  async function refresh() {
    const { order } = filter.value
    filter.value = { ...plainFilter(intern.value), ...(intern.value && { order }) }
    resets.value++
    await list.restart()
  }
  const toggle = once(async (member: LowerMember) => {
    const visible = !member.useFlag
    if (!(await $tool.showConfirm(visible ? '确认要设置成可见吗？' : '确认要设置成不可见吗？'))) return
    try {
      await setVisible(member.peopleId, visible)
    } catch (error) {
      // the answer may have been lost: the list tells
      tellChange('member', member.peopleId)
      throw error
    }
    member.useFlag = visible
    $tool.showMessage('设置成功')
  })

  return reactive({
    list, kind, intern, filter, resets, refresh, toggle,
    changeKind() {
      filter.value.order = ''
      return refresh()
    },
    open(member: LowerMember) {
      useOpenedMember().member = member
      return router.push({ name: 'memberDetail' })
    },
  })
}
export type Shopkeepers = ReturnType<typeof useShopkeepers>
