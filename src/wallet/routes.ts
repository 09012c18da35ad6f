import type { RouteRecordRaw } from 'vue-router'
import { layWayBack } from './opening/signing'

const PickCard = () => import('./cards/PickCard.vue')
const AddCard = () => import('./cards/AddCard.vue')
const EditCard = () => import('./cards/EditCard.vue')
const ReadAgreement = () => import('./ReadAgreement.vue')
const Withdrawal = () => import('./withdrawal/Withdrawal.vue')
const Particulars = () => import('./statement/Particulars.vue')

export const routes: RouteRecordRaw[] = [
  { path: '/bankCard', name: 'bankCard', component: () => import('./cards/BankCards.vue'), meta: { title: '银行卡' } },
  { path: '/selectCard', name: 'selectCard', component: PickCard, props: { list: 'selectCard' }, meta: { title: '银行卡' } },
  { path: '/addPersonCard', name: 'addPersonCard', component: AddCard, props: { form: 'addPersonCard' }, meta: { title: '添加个人银行卡' } },
  { path: '/addBankcard', name: 'addBankcard', component: () => import('./quickPay/BindCard.vue'), meta: { title: '添加快捷支付银行卡' } },
  { path: '/retrievePwd', name: 'retrievePwd', component: () => import('./password/ProveIdentity.vue'), meta: { title: '找回支付密码' } },
  { path: '/retrievePwdafter', name: 'retrievePwdafter', component: () => import('./password/ProvePhone.vue'), meta: { title: '找回支付密码' } },
  { path: '/writePassWord', name: 'writePassWord', component: () => import('./password/ResetPassword.vue'), meta: { title: '重设支付密码' } },
  { path: '/setPayPassword', name: 'setPayPassword', component: () => import('./password/SetPassword.vue'), meta: { title: '设置支付密码' } },
  { path: '/fillPassword', name: 'fillPassword', component: () => import('./password/UnbindCard.vue'), meta: { title: '填写支付密码' } },
  { path: '/paySuccess', name: 'paySuccess', component: () => import('./PaySuccess.vue'), meta: { title: '支付成功', isResult: true } },
  { path: '/editBankCard', name: 'editBankCard', component: EditCard, props: { form: 'editBankCard' }, meta: { title: '编辑银行卡' } },
  { path: '/quickPayAgree', name: 'quickPayAgree', component: ReadAgreement, props: { text: 'quickPay' }, meta: { title: '华夏银行“华夏付”用户支付服务协议' } },
  { path: '/balanceWallet', name: 'balanceWallet', component: () => import('./home/BalanceWallet.vue'), meta: { title: '余额钱包' } },
  { path: '/changeRegisterPhone', name: 'changeRegisterPhone', component: () => import('./phone/ChangeByCard.vue'), meta: { title: '更换注册手机号' } },
  { path: '/earningWithdrawal', name: 'earningWithdrawal', component: Withdrawal, props: { ofEarnings: true }, meta: { title: '提现', keepAlive: true } },
  { path: '/addCardByCollection', name: 'addCardByCollection', component: AddCard, props: { form: 'addCardByCollection' }, meta: { title: '添加个人银行卡' } },
  { path: '/entrustAgree', name: 'entrustAgree', component: ReadAgreement, props: { text: 'entrustment' }, meta: { title: '委托管理交易资金授权书' } },
  { path: '/addTonly', name: 'addTonly', component: () => import('./opening/OpenWallet.vue'), meta: { title: '余额钱包', keepAlive: true } },
  { path: '/signSuccess', name: 'signSuccess', component: () => import('./opening/SignResult.vue'), beforeEnter: layWayBack, meta: { title: '余额钱包' } },
  { path: '/tonlyAccount', name: 'tonlyAccount', component: () => import('./home/AccountSummary.vue'), meta: { title: '通联账户' } },
  { path: '/tonlyWithdrawal', name: 'tonlyWithdrawal', component: Withdrawal, meta: { title: '提现', keepAlive: true } },
  { path: '/tonlyAddCard', name: 'tonlyAddCard', component: AddCard, props: { form: 'tonlyAddCard' }, meta: { title: '添加提现银行卡' } },
  { path: '/tonlySelectCard', name: 'tonlySelectCard', component: PickCard, props: { list: 'tonlySelectCard' }, meta: { title: '银行卡' } },
  { path: '/changeRegPhone', name: 'changeRegPhone', component: () => import('./phone/ChangeRegPhone.vue'), meta: { title: '更换注册手机号' } },
  { path: '/selectBalanceCard', name: 'selectBalanceCard', component: PickCard, props: { list: 'selectBalanceCard' }, meta: { title: '银行卡' } },
  { path: '/bindWalletPhone', name: 'bindWalletPhone', component: () => import('./phone/BindWalletPhone.vue'), meta: { title: '绑定注册手机号' } },
  { path: '/selectWallentCard', name: 'selectWallentCard', component: PickCard, props: { list: 'selectWallentCard' }, meta: { title: '银行卡' } },
  { path: '/addWallentPersonCard', name: 'addWallentPersonCard', component: AddCard, props: { form: 'addWallentPersonCard' }, meta: { title: '添加个人银行卡' } },
  { path: '/editWallentBankCard', name: 'editWallentBankCard', component: EditCard, props: { form: 'editWallentBankCard' }, meta: { title: '编辑个人银行卡' } },
  { path: '/banlanceEditBankCard', name: 'banlanceEditBankCard', component: EditCard, props: { form: 'banlanceEditBankCard' }, meta: { title: '编辑个人银行卡' } },
  { path: '/tonlyEditBankCard', name: 'tonlyEditBankCard', component: EditCard, props: { form: 'tonlyEditBankCard' }, meta: { title: '编辑银行卡' } },
  { path: '/withdrawalSuccess', name: 'withdrawalSuccess', component: () => import('./withdrawal/WithdrawalSuccess.vue'), meta: { title: '提现结果', isResult: true } },
  { path: '/TonlyTransactionDetail', name: 'TonlyTransactionDetail', component: () => import('./statement/WalletStatement.vue'), meta: { title: '交易明细', keepAlive: true } },
  { path: '/incomeParticulars', name: 'incomeParticulars', component: Particulars, meta: { title: '交易详情' } },
  { path: '/settledParticulars', name: 'settledParticulars', component: Particulars, props: { unsettled: true }, meta: { title: '交易详情' } },
]
