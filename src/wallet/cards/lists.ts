import { cardList, personalCards, walletCards } from '../api'
import { addPersonalCard, addWalletCard } from './api'

/** Where a card is picked: for which screen, and by which forms cards are added and changed there. */
export const pickers = {
  selectCard: { load: cardList, asker: 'applyReback', form: 'addPersonCard', editor: 'editBankCard' },
  tonlySelectCard: { load: walletCards, asker: 'tonlyWithdrawal', form: 'tonlyAddCard', editor: 'tonlyEditBankCard' },
  selectBalanceCard: { load: personalCards, asker: 'addTonly', form: 'addCardByCollection', editor: 'banlanceEditBankCard' },
  selectWallentCard: { load: cardList, asker: 'addTonly', form: 'addWallentPersonCard', editor: 'editWallentBankCard' },
}

/** The forms that add a card, and the list that it then stands in. Where `holder` is set, only the member's own may be added, under the name that the bank knows. */
export const addForms = {
  addPersonCard: { save: addPersonalCard, load: cardList, holder: false, byDefault: '设置默认收款账户' },
  addWallentPersonCard: { save: addPersonalCard, load: cardList, holder: false, byDefault: '设置默认收款账户' },
  addCardByCollection: { save: addPersonalCard, load: cardList, holder: true, byDefault: '设置默认收款账号' },
  tonlyAddCard: { save: addWalletCard, load: walletCards, holder: true, byDefault: '设置默认提现账户' },
}

/** The forms that change a card: the list that the card is found in, and the screen they belong to. */
export const editForms = {
  editBankCard: { load: cardList, list: 'bankCard' },
  editWallentBankCard: { load: cardList, list: 'selectWallentCard' },
  banlanceEditBankCard: { load: personalCards, list: 'selectBalanceCard' },
  tonlyEditBankCard: { load: walletCards, list: 'tonlySelectCard' },
}
