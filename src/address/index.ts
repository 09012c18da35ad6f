export type { Region } from './region/api'
export { formRegion, pickedRegion, regionProblem, type FormRegion, type RegionNames } from './region/formRegion'
export { default as RegionField } from './region/RegionField.vue'
export { default as RegionSheet } from './region/RegionSheet.vue'
