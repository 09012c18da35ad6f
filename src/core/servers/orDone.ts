import { Failure } from './http'

/**
 * For what may be tried again without harm: where no answer came, the server is asked whether it was done after all.
 * Resolves to the answer, or to nothing where it was lost.
 */
export async function orDone<T>(sent: Promise<T>, isDone: () => Promise<boolean>): Promise<T | undefined> {
  try {
    return await sent
  } catch (error) {
    if (!(error instanceof Failure && error.noReply && (await isDone().catch(() => false)))) throw error
    return undefined
  }
}
