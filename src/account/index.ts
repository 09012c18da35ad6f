import { defineAsyncComponent } from 'vue'

export { takeAlipayCode } from './alipay'
export { fetchBanners, fetchPopUps, plainBanner, type Banner } from './banners/banners'
export { duePopUps, hasPoppedUpToday, notePopUp } from './banners/popUps'
export { checkIdentity, fetchIdentity } from './identity'
export { isLevelPriceShown, showLevelPrice } from './levelPrice'
export { fetchPermissions, fetchTrial, fetchUser, isSubDistributor, memberTitle, replenishUser, type Permissions } from './member'
export { followPendingSteps } from './pendingSteps'
export { useViewer } from './viewer'

/** Pop-ups over a screen: `<PopUps v-model:show="popping" screen="homePage" :pop-ups="due" @open="…" />` */
export const PopUps = defineAsyncComponent(() => import('./banners/PopUps.vue'))
