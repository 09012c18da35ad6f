import { useRecord } from '@/core/requests'
import { $tool } from '@/core/tool'

/** `useRecord` for figures that the member renews: where that fails they stay, and the member is told. */
export function useFigures<T>(get: () => Promise<T>): ReturnType<typeof useRecord<T>> {
  const figures: ReturnType<typeof useRecord<T>> = useRecord<T>(() =>
    get().catch((error: unknown) => {
      if (figures.record.value) $tool.showFailure(error)
      throw error
    }))
  return figures
}
