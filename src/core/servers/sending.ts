let count = 0

/** Whether something that the member has asked for is on its way to a server, and may change what is there. */
export const isSending = () => count > 0

/** For what takes more than one call: what comes before the sending belongs to it. */
export async function sendingWhile<T>(work: Promise<T>): Promise<T> {
  count++
  return work.finally(() => count--)
}
