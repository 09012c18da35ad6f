import { getCenter } from '@/account'
import { useSettling } from '@/core/servers/settling'
import { fetchYearCardStatus } from './api'
import type { ChannelName } from './channels'

/** Files an application once, on whatever form. One that is filed waits for somebody; one that is accepted is gone. */
export const useFiling = () => useSettling('application', {
  word: '提交',
  keeps: ({ channel }: { channel: ChannelName }) => ({ channel }),
  isDone: async ({ channel }) => {
    const now = await getCenter()
    if (!now) return false
    return !now.toApply || now.applyStatus === 5 || (channel === 'yearCard' && (await fetchYearCardStatus()) > 0)
  },
})
