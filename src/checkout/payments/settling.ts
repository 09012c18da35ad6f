import { shallowRef } from 'vue'
import { Failure } from '@/core/http'
import { outcome } from '@/core/requests'
import { $tool } from '@/core/tool'

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms))

const aboutPaying = {
  asking: '正在核对支付结果',
  unsure: '网络中断，还不知道有没有付款成功。网络恢复后请再试：会先核对，不会重复付款。',
  undone: '网络中断，刚才没有付款，请再试一次',
}

/**
 * Sends what moves money, so that nothing is paid twice or called paid when it isn't:
 *   const placed = await settle(() => placePayment(…))
 * Resolves to the reply, or to nothing when none came and it turned out that everything is paid. Rejects when it is not.
 * While the server can't be asked, nothing more is sent.
 */
export function useSettling(isDone: () => Promise<boolean>, words = aboutPaying) {
  /** something got no answer, and it isn't known yet what became of it */
  let open = false
  const running = shallowRef(0)

  async function findOut(): Promise<boolean> {
    try {
      // a busy server may still be at it
      const patiently = isDone().then((done) => done || pause(2000).then(isDone))
      const done = await $tool.loading(words.asking, patiently)
      open = false
      return done
    } catch (error) {
      if (!(error instanceof Failure)) throw error
      await $tool.showAlert(words.unsure, { title: '请稍候' })
      throw new Failure({})
    }
  }

  async function send<T>(request: () => Promise<T>): Promise<T | undefined> {
    if (open && (await findOut())) return undefined
    const result = await outcome(request)
    if (result.is === 'done') return result.value
    if (result.is === 'refused') throw result.failure
    open = true
    if (await findOut()) return undefined
    throw new Failure({ message: words.undone })
  }

  async function settle<T>(request: () => Promise<T>): Promise<T | undefined> {
    running.value++
    try {
      return await send(request)
    } finally {
      running.value--
    }
  }

  return Object.assign(settle, {
    isOpen: () => open,
    /** something was sent, and its outcome isn't known yet: nothing else may be paid meanwhile */
    isBusy: () => running.value > 0,
    /** something else is paid from now on */
    forget: () => void (open = false),
  })
}

export type Settle = ReturnType<typeof useSettling>
