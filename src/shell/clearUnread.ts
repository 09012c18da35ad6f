import { emit } from '@/core/screens/events'
import { $tool } from '@/core/screens/tool'
import { cleanUnread } from './api'

/** Screens whose messages can be marked as read together, and the call that does it. */
export const unreadLists: Record<string, string> = {
  '/announcement': '/api/announcement/cleanUnread',
  '/informationCenter': '/api/notification/cleanUnread',
}

/** True when everything is marked as read. */
export async function clearUnread(path: string): Promise<boolean> {
  const call = unreadLists[path]
  if (!call || !(await $tool.showConfirm('确定将所有未读消息标记为已读？', { title: '' }))) return false
  try {
    await cleanUnread(call)
  } catch (error) {
    $tool.showFailure(error)
    return false
  }
  emit('unreadCleared')
  $tool.showMessage('清除成功')
  return true
}
