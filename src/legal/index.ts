import { defineAsyncComponent } from 'vue'
import { legalText } from './legalText'

export { fetchAccepted, isSigned, signAgreement } from './api'

/** The texts, to be put into a box that scrolls. */
export const UserAgreement = legalText('userAgreement')
export const PrivacyPolicy = legalText('privacyPolicy')
export const QuickPayAgreement = legalText('quickPay')
export const FundEntrustment = legalText('fundEntrustment')
export const YearCardAgreement = legalText('yearCardAgreement')

/** Frame and type for a text of another feature. */
export const LegalText = defineAsyncComponent(() => import('./LegalText.vue'))
