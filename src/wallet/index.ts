export { cardLabel, cardList, type BankCard } from './cards/cards'
export { default as CardPicker } from './cards/CardPicker.vue'
