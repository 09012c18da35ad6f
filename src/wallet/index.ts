export { cardList, toCard, type BankCard } from './api'
export { cardLabel } from './cards/cards'
export { default as CardPicker } from './cards/CardPicker.vue'
