export { useFee } from './web/fee'
export { giveUpUnanswered, payInMessenger, type MessengerPayment } from './payments/phoneApp'
export { releasePayment } from './payments/release'
