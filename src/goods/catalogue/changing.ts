import { Failure } from '@/core/servers/http'
import { $tool } from '@/core/screens/tool'

/**
 * Waits, for the member to see, until something has changed on the server. `reply` is missing where no answer came: they
 * have been told, and what is shown has to be loaded again.
 */
export async function changing<T>(work: Promise<T>): Promise<{ reply?: T }> {
  try {
    return { reply: await $tool.loading('请稍候...', work) }
  } catch (error) {
    if (!(error instanceof Failure) || !error.noReply) throw error
    $tool.showFailure(error)
    return {}
  }
}
