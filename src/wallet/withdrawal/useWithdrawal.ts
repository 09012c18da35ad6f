import { computed, ref, shallowRef } from 'vue'
import { sameId } from '@/core/values/record'
import { once, useRecord } from '@/core/servers/requests'
import { router } from '@/core/screens/router'
import { onShown, useVisible } from '@/core/screens/screen'
import { useSettling } from '@/core/servers/settling'
import { formatDate, sentSince, serverNow } from '@/core/values/time'
import { $tool } from '@/core/screens/tool'
import { fetchBalance, walletCards, type BankCard } from '../api'
import { lastDigits } from '../cards/cards'
import { useSelectCard } from '../handover'
import { listMovements } from '../statement/api'
import { accountSums } from '../sums'
import { applyForWithdrawal, confirmWithdrawal } from './api'
import { amountProblem, isWithdrawn, sentAmount, type Withdrawal } from './withdrawal'

export const payoutName = (card: BankCard) => `${card.bankName}${card.bankCardType}(${lastDigits(card)})`

/** Whether a withdrawal stands in the statement. */
async function isPaidOut({ amount }: Withdrawal, at: number) {
  const since = sentSince(at)
  const day = (date: Date) => formatDate(date, 'yyyy-MM-dd')
  const { rows } = await listMovements({ number: 1, size: 20 }, { dateStart: day(since), dateEnd: day(serverNow()), detailTypes: 0 })
  return isWithdrawn(rows, amount, formatDate(since, 'yyyy-MM-dd hh:mm:ss'))
}

/** Takes money out of the balance wallet: an application, which sends a code, and its confirmation with that code. */
export function useWithdrawal() {
  const picked = useSelectCard()
  const visible = useVisible()
  const settle = useSettling<Withdrawal>('withdrawal', { word: '提现', isDone: isPaidOut })

  const { record: account, failure, load } = useRecord(async () => {
    const [balance, cards] = await Promise.all([fetchBalance(), walletCards()])
    return { available: accountSums(balance).available, phone: balance.phone, cards }
  })
  const pickedOne = () => account.value?.cards.find(({ id }) => sameId(id, picked.card?.id))
  const renewing = shallowRef(false)
  onShown(({ first }) => {
    if (first) return
    // a card that was picked may be newer than those that are known: another one must not take its place
    if (picked.card && !pickedOne()) account.value = undefined
    renewing.value = true
    void load().finally(() => (renewing.value = false))
  })
  const card = computed(() => pickedOne() ?? account.value?.cards[0])

  const amount = ref('')
  const code = ref('')
  const asking = ref(false)
  /** What the newest code is for, whatever the form says by now. */
  const applied = shallowRef<{ amount: string; card: BankCard; bizOrderNo: string }>()

  async function finish(done: { amount: string; card: BankCard }) {
    asking.value = false
    if (!visible.value) {
      amount.value = ''
      return $tool.showMessage('提现申请成功，等待银行处理')
    }
    await router.replace({ name: 'withdrawalSuccess', query: { amount: done.amount, defaultAccName: payoutName(done.card) } })
  }

  /** False where an earlier attempt turned out to have done it. One at a time: the newest code is for the newest application. */
  const apply = once(async (wanted: { amount: string; card: BankCard }) => {
    const bizOrderNo = await settle.prepare({ amount: wanted.amount, cardId: String(wanted.card.id) }, () =>
      applyForWithdrawal({ amount: sentAmount(wanted.amount), bankCardNo: wanted.card.bankNo }))
    if (bizOrderNo === undefined) {
      await finish(wanted)
      return false
    }
    applied.value = { ...wanted, bizOrderNo }
    return true
  })

  /** What was refused may have to do with a balance that isn't true any more. */
  const orReload = <T>(work: Promise<T>) => work.catch((error) => {
    void load()
    throw error
  })

  const submit = once(async () => {
    if (!card.value) return $tool.showMessage('请添加收款银行卡')
    const problem = amountProblem(amount.value, account.value!.available)
    if (problem) return $tool.showMessage(problem)
    if (await orReload(apply({ amount: amount.value.replace(/\.$/, ''), card: card.value }))) asking.value = visible.value
  })

  const confirm = once(async () => {
    if (code.value && code.value.length !== 6) return $tool.showMessage('请输入正确的短信验证码')
    const { bizOrderNo, ...wanted } = applied.value!
    asking.value = false
    const typed = code.value
    // refused, it is worth nothing for the next attempt
    code.value = ''
    await orReload(settle({ amount: wanted.amount, cardId: String(wanted.card.id) }, () =>
      $tool.loading('请求中...', confirmWithdrawal({ bizOrderNo, code: typed }))))
    await finish(wanted)
  })

  const resend = async () => Boolean(await apply(applied.value!))
  const busy = computed(() => apply.busy || confirm.busy)
  return { account, failure, load, renewing, card, amount, code, asking, applied, submit, confirm, resend, busy }
}
