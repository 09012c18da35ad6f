import { useRecord } from '@/core/requests'
import { onShown, useQuery } from '@/core/screen'
import { useSettling } from '@/core/settling'
import { $tool } from '@/core/tool'
import { fetchApplication, submitApplication } from './api'

/** The application that the address names, read anew after each detour: it may have been paid. */
export function useApplication() {
  const { applyId = '', fromType } = useQuery()
  const { record: application, failure, load } = useRecord(() => fetchApplication(applyId))
  onShown(({ first }) => void (first || load()))

  const settle = useSettling<string>('filed application', {
    word: '提交',
    isDone: async (id) => !(await fetchApplication(id)).commitFlag,
    concerns: (id) => id === applyId,
  })
  /** resolves once the member has been told that it is done */
  async function submit(proof: string) {
    const said = await settle(applyId, () => $tool.loading('正在提交申请', submitApplication(applyId, proof)))
    $tool.showMessage(said || '提交成功')
  }
  return { application, failure, load, submit, fromType }
}
