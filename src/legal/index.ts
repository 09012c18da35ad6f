import { defineAsyncComponent } from 'vue'

export { isSigned, signAgreement } from './api'

/** The texts, to be put into a box that scrolls. */
export const UserAgreement = defineAsyncComponent(() => import('./texts/UserAgreement.vue'))
export const PrivacyPolicy = defineAsyncComponent(() => import('./texts/PrivacyPolicy.vue'))
export const QuickPayAgreement = defineAsyncComponent(() => import('./texts/QuickPay.vue'))
export const FundEntrustment = defineAsyncComponent(() => import('./texts/FundEntrustment.vue'))

/** Frame and type for a text of another feature. */
export const LegalText = defineAsyncComponent(() => import('./LegalText.vue'))
