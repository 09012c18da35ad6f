export { useFee } from './web/fee'
export { payInMessenger, type MessengerPayment } from './payments/phoneApp'
export { releasePayment } from './payments/release'
