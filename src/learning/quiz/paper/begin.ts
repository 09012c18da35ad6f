import { $tool } from '@/core/screens/tool'

/** Beginning anew gives up a paper that is under way: asks first. */
export const givesUpOpen = () =>
  $tool.showConfirm('您还有一份没答完的试卷', { title: '重新开始答题？', confirm: '重新开始', cancel: '取消' })
