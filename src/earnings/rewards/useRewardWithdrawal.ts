import { computed, reactive, ref, shallowRef } from 'vue'
import { readUser } from '@/core/servers/session'
import { count } from '@/core/values/record'
import { once } from '@/core/servers/requests'
import { router } from '@/core/screens/router'
import { useQuery, useVisible } from '@/core/screens/screen'
import { useSettling } from '@/core/servers/settling'
import { formatDate, sentSince, serverNow } from '@/core/values/time'
import { $tool } from '@/core/screens/tool'
import { useWithdrawals } from '../handover'
import { fetchRewardAccount, listPayouts, withdrawReward, type Payout } from './api'
import { findPayout, payStatusOf, resultTexts, rewardProblem } from './withdrawal'

/** Takes tutoring rewards out to the member's change account in the messenger. */
export function useRewardWithdrawal() {
  const query = useQuery()
  const account = reactive({ accountFee: count(query.accountFee), withdrawFee: count(query.withdrawFee) })
  const viewer = computed(readUser)
  const withdrawals = useWithdrawals()
  const visible = useVisible()
  const amount = ref('')

  /** what an unanswered withdrawal turned out to be */
  const found = shallowRef<Payout>()
  const settle = useSettling<{ amount: string }>('rewardWithdrawal', {
    word: '提现',
    async isDone(sent, at) {
      const since = sentSince(at)
      const day = (date: Date) => formatDate(date, 'yyyy-MM-dd')
      const payouts = await listPayouts({ number: 1, size: 20 }, { timeFrom: day(since), timeTo: day(serverNow()) })
      found.value = findPayout(payouts, sent.amount, formatDate(since, 'yyyy-MM-dd hh:mm:ss'))
      return Boolean(found.value)
    },
  })

  const renew = () => void fetchRewardAccount().then((fresh) => Object.assign(account, fresh), () => undefined)

  const submit = once(async () => {
    const problem = rewardProblem(viewer.value, amount.value, account.accountFee)
    if (problem) return $tool.showMessage(problem)
    if (!(await $tool.showConfirm('确认提现吗？'))) return
    try {
      const answer = await settle({ amount: amount.value.replace(/\.$/, '') }, (sent) => withdrawReward(sent.amount))
      const payStatus = answer === undefined ? (found.value?.status === 2 ? '1' : '2') : payStatusOf(answer)
      if (visible.value) return void (await router.push({ name: 'withdrawalPrompt', query: { payStatus } }))
      $tool.showMessage(resultTexts[payStatus])
      // the form may lie behind the records: it isn't to send the same again
      amount.value = ''
      renew()
    } catch (error) {
      renew()
      throw error
    } finally {
      withdrawals.ended++
    }
  })
  return { account, viewer, amount, submit }
}
