import { defineAsyncComponent } from 'vue'

export { takeAlipayCode } from './alipay'
export { fetchIdentity, fetchPermissions, fetchTrial, type Permissions } from './api'
export { fetchBanners, fetchPopUps, plainBanner, type Banner } from './banners/banners'
export { duePopUps, hasPoppedUpToday, notePopUp } from './banners/popUps'
export { checkIdentity } from './identity'
export { isLevelPriceShown, showLevelPrice } from './levelPrice'
export { fetchUser, isSubDistributor, memberTitle, replenishUser } from './member'
export { followPendingSteps } from './pendingSteps'
export { useViewer } from './viewer'

/** Pop-ups over a screen: `<PopUps v-model:show="popping" screen="homePage" :pop-ups="due" @open="…" />` */
export const PopUps = defineAsyncComponent(() => import('./banners/PopUps.vue'))
