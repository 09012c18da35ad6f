import { computed, ref } from 'vue'
import { back } from '@/core/screens/back'
import { tellChange } from '@/core/screens/changes'
import { readUser } from '@/core/servers/session'
import { total } from '@/core/values/record'
import { once, useRecord } from '@/core/servers/requests'
import { router } from '@/core/screens/router'
import { useQuery, useVisible } from '@/core/screens/screen'
import { stepTo } from '@/core/screens/steps'
import { useSettling } from '@/core/servers/settling'
import { yuanText } from '@/core/values/money'
import { formatDate, sentSince, serverNow } from '@/core/values/time'
import { $tool } from '@/core/screens/tool'
import { fetchRewardAccount, listPayouts, withdrawReward } from './api'
import { isPayoutOf, payStatusOf, resultTexts, rewardProblem } from './withdrawal'

/** Takes tutoring rewards out to the member's change account in the messenger. */
export function useRewardWithdrawal() {
  const query = useQuery()
  /** the screen before has just read them; a link names no sums */
  let told = query.accountFee ? { accountFee: query.accountFee, withdrawFee: total(query.withdrawFee) } : undefined
  const from = useRecord(async () => {
    const sums = told ?? (await fetchRewardAccount())
    told = undefined
    return sums
  }, { of: 'earning' })
  const viewer = computed(readUser)
  const visible = useVisible()
  const amount = ref('')

  /** whether what an unanswered withdrawal turned out to be has arrived */
  let isPaid = false
  const settle = useSettling('rewardWithdrawal', {
    word: '提现',
    keeps: (wanted: string) => ({ amount: wanted }),
    async find(sent, at) {
      const day = (date: Date) => formatDate(date, 'yyyy-MM-dd')
      const payouts = await listPayouts({ number: 1, size: 20 }, { timeFrom: day(sentSince(at)), timeTo: day(serverNow()) })
      const found = payouts.filter((one) => isPayoutOf(sent.amount, one))
      isPaid = found.length > 0 && found.every(({ status }) => status === 2)
      return found.map(({ withdrawNo: id, createDate: time }) => ({ id, time }))
    },
  })

  const submit = once(async () => {
    const problem = rewardProblem(viewer.value, amount.value, from.record.value!.accountFee)
    if (problem) return $tool.showMessage(problem)
    const wanted = amount.value.replace(/\.$/, '')
    settle.lookAhead(wanted)
    if (!(await $tool.showConfirm(`确认提现吗？\n提现${yuanText(wanted)}`))) return
    try {
      const answer = await settle(wanted, withdrawReward)
      const payStatus = answer === undefined ? (isPaid ? '1' : '2') : payStatusOf(answer)
      if (visible.value) return void (await router.push(stepTo({ name: 'withdrawalPrompt', query: { payStatus } })))
      $tool.showMessage(resultTexts[payStatus])
      if (payStatus === '3') return
    } finally {
      tellChange('earning')
    }
    // the form may lie behind the records: it isn't to send the same again
    await back()
  })
  return { from, viewer, amount, submit }
}
