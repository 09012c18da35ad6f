import { defineAsyncComponent } from 'vue'

export { correctAddress } from './handover'
export { cleanIdentity, identityProblem, idTypeName, type Identity } from './identity/identity'
export { default as IdentityFields } from './identity/IdentityFields.vue'
export { getReceiving, type ReceivingAddress } from './receiving/api'
export type { Receiver, ReceiverFields } from './receiving/receiver'
export { default as ReceiverForm } from './receiving/ReceiverForm.vue'
export type { PickedRegions } from './picker/choice'
export { areasOf, citiesOf, provinces, type Region } from './region/api'
export { formRegion, fullAddress, regionProblem, regionText, type FormRegion, type RegionNames } from './region/formRegion'
export { default as RegionField } from './region/RegionField.vue'
export { loadRegionTree, regionTree } from './region/tree'

export const RegionSheet = defineAsyncComponent(() => import('./region/RegionSheet.vue'))
