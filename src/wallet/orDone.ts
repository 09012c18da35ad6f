import { Failure } from '@/core/servers/http'

/** For what may be tried again without harm: where no answer came, the server is asked whether it was done after all. */
export async function orDone(sent: Promise<unknown>, isDone: () => Promise<boolean>): Promise<void> {
  try {
    await sent
  } catch (error) {
    if (!(error instanceof Failure && error.noReply && (await isDone().catch(() => false)))) throw error
  }
}
