// all of them in one file, which is there before the network goes
export { default as fundEntrustment } from './fundEntrustment.md'
export { default as helpSellTerms } from './helpSellTerms.md'
export { default as licenseAgreement } from './licenseAgreement.md'
export { default as platformStatement } from './platformStatement.md'
export { default as quickPay } from './quickPay.md'
export { default as userAgreement } from './userAgreement.md'
export { default as privacyPolicy } from './privacyPolicy.md'
