import { defineAsyncComponent } from 'vue'

export { takeAlipayCode } from './alipay'
export { fetchIdentity, fetchPermissions, fetchTrial, replenishUser, sendPhoneCode, type Permissions, type Trial } from './api'
export { applicationDraft } from './application'
export { fetchBanners, fetchCourseBanners, fetchPopUps, plainBanner, type Banner } from './banners/api'
export { hasPoppedUpToday, notePopUp, usePopUps } from './banners/popUps'
export { checkIdentity, offerCertification } from './identity'
export { chosenLevelPrice, isLevelPriceShown, showLevelPrice, useLevelPriceHidden } from './levelPrice'
export { assessmentOf, fetchUser, isSubDistributor, knowMember, memberTitle } from './member'
export { followPendingSteps } from './pendingSteps'
export { fetchWallet, updateWeixinNo } from './profile/api'
export { openWallet } from './profile/wallet'
export { fetchStars, type StarSums } from './stars'
export { getCenter, toUser } from './startApi'

/** Stands where a screen will stand as soon as it is known who is signed in. */
export const MemberKnown = defineAsyncComponent(() => import('./MemberKnown.vue'))
/** Draws what `usePopUps` has: `<PopUps v-model:show="shown" screen="homePage" :pop-ups="popUps" />` */
export const PopUps = defineAsyncComponent(() => import('./banners/PopUps.vue'))
