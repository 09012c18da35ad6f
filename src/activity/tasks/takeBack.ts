import { tellChange } from '@/core/screens/changes'
import { $tool } from '@/core/screens/tool'
import { once } from '@/core/servers/requests'
import { useSettling } from '@/core/servers/settling'
import { sameId, type Id } from '@/core/values/record'
import { fetchTask, revoke, type Task } from './api'

interface Sent {
  month?: string
  taskId: Id
  peopleTaskListId: Id
}
/** open again, or its month is over meanwhile */
const isBack = ({ taskStatus }: Task) => taskStatus === 1 || taskStatus === 8

/** Takes back what was handed in and isn't judged yet; resolves to whether the member wanted it. */
export function useTakeBack(month: () => string | undefined) {
  let asked: Id = ''
  const settle = useSettling('promotion task taken back', {
    word: '撤回',
    keeps: (sent: Sent) => sent,
    isDone: async (sent) => isBack(await fetchTask(sent)),
    concerns: ({ taskId }) => sameId(taskId, asked),
  })
  return once(async ({ taskId, peopleTaskListId }: Task) => {
    if (!(await $tool.showConfirm('确认撤回么？'))) return false
    asked = taskId
    await settle({ month: month(), taskId, peopleTaskListId }, (sent) => revoke(sent.peopleTaskListId))
    $tool.showMessage('撤回成功')
    tellChange('task', taskId)
    return true
  })
}
