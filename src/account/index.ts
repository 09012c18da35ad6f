import { defineAsyncComponent } from 'vue'

export { takeAlipayCode } from './alipay'
export { fetchIdentity, fetchPermissions, fetchTrial, getCenter, sendPhoneCode, toUser, type Permissions } from './api'
export { applicationDraft } from './application'
export { fetchBanners, fetchCourseBanners, fetchPopUps, plainBanner, type Banner } from './banners/api'
export { hasPoppedUpToday, notePopUp, usePopUps } from './banners/popUps'
export { forMember } from './forMember'
export { checkIdentity, offerCertification } from './identity'
export { isLevelPriceShown, showLevelPrice } from './levelPrice'
export { assessmentOf, fetchUser, knowMember, knownUser, isSubDistributor, memberTitle, replenishUser } from './member'
export { followPendingSteps } from './pendingSteps'
export { fetchWallet, updateWeixinNo } from './profile/api'
export { openWallet } from './profile/wallet'
export { useViewer } from './viewer'

/** Draws what `usePopUps` has: `<PopUps v-model:show="shown" screen="homePage" :pop-ups="popUps" @open="…" />` */
export const PopUps = defineAsyncComponent(() => import('./banners/PopUps.vue'))
