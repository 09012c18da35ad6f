import { usePickedRegions, type PickedRegions } from '@/address'
import { router } from '@/core/screens/router'
import { onShown } from '@/core/screens/screen'
import { storedText } from '@/core/phone/stored'

const earlierNames = storedText('provinceStr', 'login')
const earlierCodes = storedText('provinceCode', 'login')

/** What was confirmed in the region picker comes back when the member returns; leaving it another way changes nothing. */
function onPicked(picker: 'provinceView' | 'logprovinceView', take: (regions: PickedRegions) => void) {
  const picked = usePickedRegions()
  const confirmed = storedText(picker === 'provinceView' ? 'cityEmp' : 'citysEmp', 'login')
  onShown(({ first, from }) => {
    if (!first && from === picker && confirmed.get()) take(picker === 'provinceView' ? picked.province : picked.logprovince)
  })
}

/** Provinces, cities and districts: `const pickRegions = useRegionPicker(take)`, then `pickRegions(names, codes)` opens the picker. */
export function useRegionPicker(take: (regions: PickedRegions) => void) {
  onPicked('provinceView', take)
  return (names: string, codes: string) => {
    earlierNames.set(names)
    earlierCodes.set(codes)
    return router.push({ name: 'provinceView' })
  }
}

/** Whole provinces only. */
export function useProvincePicker(take: (regions: PickedRegions) => void) {
  onPicked('logprovinceView', take)
  return (names: string) => router.push({ name: 'logprovinceView', query: { province: names } })
}
