import { shallowReactive } from 'vue'
import { bridge } from '@/core/phone/bridge'
import { isWX } from '@/core/phone/device'
import { minus, moneyInFull } from '@/core/values/money'
import { storedText } from '@/core/phone/stored'
import { $tool } from '@/core/screens/tool'
import { fetchPhone } from '../payments/api'
import { fetchBalance, fetchWalletState } from './api'

/** -1 the balance wallet, 0 the messenger, 1 Alipay */
export type Method = '-1' | '0' | '1'
export const methodNames = { '-1': '余额钱包', 0: '微信支付', 1: '支付宝支付' } as const satisfies Record<Method, string>

/** The messenger's own browser takes its own payments only. */
export const inMessenger = () => !bridge && isWX()

/** the app in which the member paid last */
export const payRadio = storedText('payRadio', 'login')

/** What the member can pay with. The wallet is never chosen beforehand. */
export function useMethods(crossBorder: boolean) {
  const methods = shallowReactive({
    chosen: (payRadio.get() === '1' && !crossBorder && !inMessenger() ? '1' : '0') as Method,
    hasWallet: false,
    /** yuan in the wallet that can be spent, once known */
    balance: undefined as number | undefined,
    phone: '',
    load() {
      // what isn't known stays as it was
      void fetchWalletState().then((state) => {
        methods.hasWallet = state === 3
        if (!methods.hasWallet && methods.chosen === '-1') methods.chosen = '0'
      }, () => undefined)
      void fetchBalance().then(({ allAmount, freezenAmount, phone }) => {
        methods.balance = Math.max(0, minus(allAmount, freezenAmount))
        if (phone) methods.phone = phone
        else void methods.loadPhone()
      }, () => undefined)
    },
    async loadPhone() {
      await fetchPhone().then((phone) => (methods.phone = phone), (error) => $tool.showFailure(error))
    },
  })
  return methods
}

export type Methods = ReturnType<typeof useMethods>

export const balanceText = (balance?: number) =>
  balance === undefined ? '' : `(剩余￥${balance > 0 ? moneyInFull(balance) : 0})`
