import { emit } from '@/core/screens/events'
import { $tool } from '@/core/screens/tool'
import { cleanUnread } from './api'

/** Screens whose messages can be marked as read together, and the call that does it. */
export const unreadLists: Record<string, string> = {
  '/announcement': '/api/announcement/cleanUnread',
  '/informationCenter': '/api/notification/cleanUnread',
}

/** Asks, and marks everything as read; the list takes its marks away where it stands. */
export async function clearUnread(path: string) {
  const call = unreadLists[path]
  if (!call || !(await $tool.showConfirm('确定将所有未读消息标记为已读？', { title: '' }))) return
  try {
    await cleanUnread(call)
  } catch (error) {
    return $tool.showFailure(error)
  }
  emit('unreadCleared')
  $tool.showMessage('清除成功')
}
