export { useCheckoutHandover } from './handover'
export { payInMessenger, type MessengerPayment } from './payments/phoneApp'
export { releasePayment } from './payments/release'
export { useSettling } from './payments/settling'
