import { Failure, tryAgain } from './http'
import { useRecord } from './requests'
import { $tool } from './tool'

/** `useRecord` for figures that the member renews: where that fails they stay, and the member is told. */
export function useFigures<T>(get: () => Promise<T>): ReturnType<typeof useRecord<T>> {
  const figures: ReturnType<typeof useRecord<T>> = useRecord<T>(() =>
    get().catch((error: unknown) => {
      // a call that nobody answered has no words of its own
      if (figures.record.value && error instanceof Failure) $tool.showMessage(error.message || (error.noReply ? tryAgain : ''))
      throw error
    }))
  return figures
}
