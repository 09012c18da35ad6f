import { computed, ref, shallowRef } from 'vue'
import { sameId, text } from '@/core/values/record'
import { storedText } from '@/core/phone/stored'
import { tellChange } from '@/core/screens/changes'
import { useInSight } from '@/core/screens/layer'
import { usePicker } from '@/core/screens/picks'
import { once, useRecord } from '@/core/servers/requests'
import { router } from '@/core/screens/router'
import { onShown, useVisible } from '@/core/screens/screen'
import { stepTo } from '@/core/screens/steps'
import { useSettling } from '@/core/servers/settling'
import { formatDate, sentSince, serverNow } from '@/core/values/time'
import { $tool } from '@/core/screens/tool'
import { fetchBalance, walletCards, type BankCard } from '../api'
import { bankNameOf, lastDigits } from '../cards/cards'
import { listMovements } from '../statement/api'
import { accountSums } from '../sums'
import { applyForWithdrawal, confirmWithdrawal } from './api'
import { amountProblem, isPayoutOf, sentAmount } from './withdrawal'

export const payoutName = (card: BankCard) => `${bankNameOf(card)}${card.bankCardType}(${lastDigits(card)})`

/** The next withdrawal begins with the card that was picked last. */
const lastCard = storedText('withdrawalCard', 'login')

const day = (date: Date) => formatDate(date, 'yyyy-MM-dd')

/** What the statement has that looks like a withdrawal. */
async function findPayouts({ amount }: { amount: string }, at: number) {
  const range = { dateStart: day(sentSince(at)), dateEnd: day(serverNow()) }
  const { rows } = await listMovements({ number: 1, size: 20 }, { ...range, detailTypes: 0 })
  return rows.filter((one) => isPayoutOf(amount, one)).map(({ id, dealTime: time }) => ({ id, time }))
}

/** Takes money out of the balance wallet: an application, which sends a code, and its confirmation with that code. */
export function useWithdrawal() {
  const visible = useVisible()
  const inSight = useInSight()
  const settle = useSettling('withdrawal', {
    word: '提现',
    keeps: (yuan: string) => ({ amount: yuan }),
    find: findPayouts,
  })

  const wallet = useRecord(async () => {
    const [balance, cards] = await Promise.all([fetchBalance(), walletCards()])
    return { available: accountSums(balance).available, phone: balance.phone, cards }
  }, { of: ['wallet', 'bankCard'] })
  const { record: account, renew } = wallet
  const pickedId = shallowRef(lastCard.get())
  const pickedOne = () => account.value?.cards.find(({ id }) => sameId(id, pickedId.value))
  const pickCard = usePicker('tonlySelectCard', (one?: BankCard) => {
    pickedId.value = text(one?.id)
    lastCard.set(pickedId.value)
    // it may be newer than those that are known: another one must not take its place
    if (one && !pickedOne()) account.value = undefined
  })
  const renewing = shallowRef(false)
  onShown(({ first }) => {
    if (first) return
    renewing.value = true
    void renew().finally(() => (renewing.value = false))
  })
  const card = computed(() => pickedOne() ?? account.value?.cards[0])

  const amount = ref('')
  const code = ref('')
  const asking = ref(false)
  /** What the newest code is for, whatever the form says by now. */
  const applied = shallowRef<{ amount: string; card: BankCard; bizOrderNo: string }>()

  async function finish(done: { amount: string; card: BankCard }) {
    asking.value = false
    tellChange('wallet')
    if (!visible.value) $tool.showMessage('提现申请成功，等待银行处理')
    // the form isn't to stand there filled in, as if nothing had been sent
    await inSight()
    await router.replace(stepTo({ name: 'withdrawalSuccess', query: { amount: done.amount, defaultAccName: payoutName(done.card) } }))
  }

  /** One at a time: the newest code is for the newest application. */
  const apply = once(async (wanted: { amount: string; card: BankCard }) => {
    const bizOrderNo = await settle.prepare(wanted.amount, () =>
      applyForWithdrawal({ amount: sentAmount(wanted.amount), bankCardNo: wanted.card.bankNo }))
    applied.value = { ...wanted, bizOrderNo: bizOrderNo! }
    settle.lookAhead(wanted.amount)
    return true
  })

  /** What was refused may have to do with a balance that isn't true any more. */
  const orRenew = <T>(work: Promise<T>) => work.catch((error) => {
    void renew()
    throw error
  })

  const submit = once(async () => {
    if (!card.value) return $tool.showMessage('请添加收款银行卡')
    const problem = amountProblem(amount.value, account.value!.available)
    if (problem) return $tool.showMessage(problem)
    if (await orRenew(apply({ amount: amount.value.replace(/\.$/, ''), card: card.value }))) asking.value = visible.value
  })

  /** The code, and the sheet that asks for it, stay until it is on its way. */
  function send(bizOrderNo: string) {
    const typed = code.value
    asking.value = false
    // refused, it is worth nothing for the next attempt
    code.value = ''
    return $tool.loading('请求中...', confirmWithdrawal({ bizOrderNo, code: typed }))
  }

  const confirm = once(async () => {
    if (code.value && code.value.length !== 6) return $tool.showMessage('请输入正确的短信验证码')
    const { bizOrderNo, amount: yuan, card: to } = applied.value!
    await orRenew(settle(yuan, () => send(bizOrderNo)))
    await finish({ amount: yuan, card: to })
  })

  const resend = async () => Boolean(await apply(applied.value!))
  return { wallet, renewing, card, pickCard, amount, code, asking, applied, submit, confirm, resend, busy: computed(() => apply.busy || confirm.busy) }
}
