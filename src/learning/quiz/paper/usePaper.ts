import { computed, onScopeDispose, ref, shallowRef, watch } from 'vue'
import { failureOf } from '@/core/servers/http'
import { sameId } from '@/core/values/record'
import { once } from '@/core/servers/requests'
import { router } from '@/core/screens/router'
import { countdown, useLater, useQuery } from '@/core/screens/screen'
import { isStep } from '@/core/screens/steps'
import { $tool } from '@/core/screens/tool'
import { commitAnswer, continueAnswer, fetchSummary, findPassed, forHelp, getNextQuestion, resultIn, startAnswer, type CommitResult, type ExamSummary, type QuizQuestion } from '../api'
import { useQuizHandover } from '../handover'
import { toQuiz } from '../leave'

/** What is over on the server, or was never begun; the paper can't go on. */
const ending = ['E001', 'E002', 'E003', 'E004', 'E006']
/** as long as a friend has */
const helpTime = 60_000
const helped = '您的好友帮您完成了上一道试题~'

/** One paper of a quiz, question by question, as the server's verdicts lead through it. */
export function usePaper() {
  const query = useQuery()
  const { activityId = '' } = query
  const question = shallowRef<QuizQuestion>()
  const summary = shallowRef<ExamSummary>()
  /** what is to be said over the question: that its answer was wrong, or that all is over */
  const verdict = ref<'wrong' | 'ended'>()
  /** about a wrong answer, a friend */
  const mayAsk = ref(true)

  async function leave() {
    verdict.value = undefined
    // a dialog also closes because the member has opened something else
    if (router.currentRoute.value.name === 'answering') await toQuiz(query)
  }
  async function leaveWith(reason: unknown) {
    $tool.showFailure(reason)
    await leave()
  }

  /** A button has asked already; a link begins nothing by itself. */
  const mayBegin = async () => isStep() || $tool.showConfirm('现在开始答题吗？')

  async function open() {
    try {
      const isNew = query.type === '1'
      if (isNew && !(await mayBegin())) return await leave()
      // a page that loads anew, or is come back to, must go on with this paper, even if it is only about to begin
      if (isNew) await router.replace({ query: { ...query, type: '2' } })
      question.value = await (isNew ? startAnswer : continueAnswer)(activityId)
      summary.value = await fetchSummary(question.value.lotteryAnswerRecordId).catch(() => undefined)
    } catch (reason) {
      await leaveWith(reason)
    }
  }

  /** the same question, to be answered anew */
  const clear = () => void (question.value = { ...question.value! })

  async function follow(result: CommitResult) {
    mayAsk.value = !result.forHelp
    if (result.status === 'false') {
      clear()
      verdict.value = 'wrong'
    } else if (result.status === 'next') question.value = await getNextQuestion(question.value!)
    else if (result.status === 'finish') {
      useQuizHandover().result = result
      await router.replace({ name: 'clearance', query: { activityId, sharePeopleId: query.sharePeopleId } })
    }
  }

  /** Where no verdict came, the paper may have gone on all the same. Else all is as before, and can be tried again. */
  async function recover(reason: unknown, before?: 'wrong') {
    const failure = failureOf(reason)
    const result = resultIn(failure)
    if (result) return follow(result)
    const isOver = failure.code === 'E005'
    const now = isOver ? undefined : await continueAnswer(activityId).catch(() => undefined)
    if (now && !sameId(now.id, question.value!.id)) return void (question.value = now)
    const passed = now ? undefined : await findPassed(question.value!, activityId).catch(() => undefined)
    if (passed) return follow(passed)
    if (isOver) return void (verdict.value = 'ended')
    if (ending.includes(failure.code)) return leaveWith(failure)
    if (!failure.noReply) clear()
    verdict.value = before
    $tool.showFailure(failure)
  }

  const submit = once((answer: string) => commitAnswer(question.value!, answer).then(follow).catch((reason: unknown) => recover(reason)))

  // The paper goes on after a minute, whatever the friend does. The phone may sleep meanwhile, so the clock counts.
  const later = useLater()
  const help = shallowRef<{ result: CommitResult; end: number }>()
  const left = countdown(() => help.value?.end ?? 0)
  watch(left, async (seconds) => {
    if (seconds > 0 || !help.value) return
    const { result } = help.value
    help.value = undefined
    await follow(result).then(() => later(200, () => $tool.showMessage(helped)), (reason) => recover(reason)).catch($tool.showFailure)
  })

  const askFriend = once(async () => {
    verdict.value = undefined
    try {
      const result = await forHelp(question.value!)
      help.value = { result: { ...result, forHelp: true }, end: Date.now() + helpTime }
    } catch (reason) {
      await recover(reason, 'wrong')
    }
  })

  const isWaiting = computed(() => help.value !== undefined)
  // the poster covers the page first; then this does
  const isPosterShown = ref(false)
  let cover: { end(): void } | undefined
  watch(() => isWaiting.value && !isPosterShown.value, (on) => {
    cover?.end()
    cover = on ? $tool.layer('求助好友中...') : undefined
  })
  onScopeDispose(() => cover?.end())

  void open()
  return { query, question, summary, verdict, mayAsk, submit, askFriend, isPosterShown, isWaiting, leave }
}
