export { cardLabel, cardList, toBankCard, type BankCard } from './cards/cards'
export { default as CardPicker } from './cards/CardPicker.vue'
