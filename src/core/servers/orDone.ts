import { wasLeft } from '../screens/answers'
import { Failure } from './http'

/**
 * For what sets a value or deletes, and so may be sent twice: where no answer comes, it is sent once more by itself, as long
 * as its screen is in front. What is refused then may have been done by the first try, which `isDone` finds out. Resolves to
 * the answer, or to nothing where that was lost.
 */
export async function orDone<T>(send: () => Promise<T>, isDone?: () => Promise<boolean>): Promise<T | undefined> {
  let lost: Failure
  try {
    return await send()
  } catch (error) {
    if (!(error instanceof Failure && error.noReply)) throw error
    lost = error
  }
  try {
    // whoever has left may have corrected it since: that stands
    if (wasLeft()) throw Object.assign(lost, { message: '离开前提交的内容没有收到答复，请核对' })
    return await send()
  } catch (error) {
    const done = await isDone?.().catch(() => undefined)
    if (done) return undefined
    throw done === undefined ? lost : error
  }
}
