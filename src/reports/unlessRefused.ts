import { Failure } from '@/core/servers/http'

/** A refusal tells that there is nothing to see; without an answer nobody knows. */
export const unlessRefused = <T>(asked: Promise<T>) =>
  asked.catch((error) => {
    if (error instanceof Failure && !error.noReply) return undefined
    throw error
  })
