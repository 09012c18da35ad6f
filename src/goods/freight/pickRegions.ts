import type { PickedRegions } from '@/address'
import { storedText } from '@/core/phone/stored'
import { usePicker } from '@/core/screens/picks'

const earlierNames = storedText('provinceStr', 'login')
const earlierCodes = storedText('provinceCode', 'login')

/** Provinces, cities and districts: `const pickRegions = useRegionPicker(take)`, then `pickRegions(names, codes, row)` opens the picker. */
export function useRegionPicker(take: (regions: PickedRegions, row: number) => void) {
  const open = usePicker('provinceView', take)
  return (names: string, codes: string, row: number) => {
    earlierNames.set(names)
    earlierCodes.set(codes)
    return open({}, row)
  }
}
