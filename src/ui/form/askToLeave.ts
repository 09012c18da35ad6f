import { onBack } from '@/core/screens/back'
import { $tool } from '@/core/screens/tool'

/** Whoever goes back with something typed that wasn't sent is asked first: nothing of it is kept. */
export const askToLeave = (isTyped: () => boolean) =>
  onBack(async () => isTyped() && !(await $tool.showConfirm('离开后，填写的内容不会保留', { title: '确认离开吗？', confirm: '离开', cancel: '继续填写' })))
