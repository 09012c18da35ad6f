export { useFee } from './web/fee'
export { payInMessenger, type MessengerPayment } from './payments/phoneApp'
export { givePaymentUp, releasePayment } from './payments/release'
