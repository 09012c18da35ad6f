
export { cardList, defaultCard, fetchDiscountRank, toCard, type BankCard } from './api'
export { cardLabel, plainBankName, typedNumber, type CardEntry } from './cards/cards'
export { default as ChangeCard } from './cards/ChangeCard.vue'
export { default as CardNumber } from './cards/CardNumber.vue'
export { default as CardPicker } from './cards/CardPicker.vue'
export { editCard, rebackStatus } from './handover'
