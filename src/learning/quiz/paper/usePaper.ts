import { computed, onScopeDispose, ref, shallowRef, watch } from 'vue'
import { Failure } from '@/core/servers/http'
import { sameId } from '@/core/values/record'
import { once } from '@/core/servers/requests'
import { router } from '@/core/screens/router'
import { countdown, useLater, useQuery } from '@/core/screens/screen'
import { isStep } from '@/core/screens/steps'
import { $tool } from '@/core/screens/tool'
import { commitAnswer, continueAnswer, fetchSummary, forHelp, getNextQuestion, hasOpenPaper, resultIn, startAnswer, type CommitResult, type ExamSummary, type QuizQuestion } from '../api'
import { useQuizHandover } from '../handover'
import { toQuiz } from '../leave'
import { givesUpOpen } from './begin'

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
  const isWrong = ref(false)
  const hasEnded = ref(false)
  /** asking a friend is no way out (any more) */
  const isAsk = ref(false)

  async function leave() {
    isWrong.value = hasEnded.value = false
    // a dialog also closes because the member has opened something else
    if (router.currentRoute.value.name === 'answering') await toQuiz(query)
  }
  async function leaveWith(reason: unknown) {
    $tool.showFailure(reason)
    await leave()
  }

  /** A button has asked already; a link begins nothing by itself. */
  const mayBegin = async () => isStep() || ((await hasOpenPaper(activityId)) ? givesUpOpen() : $tool.showConfirm('现在开始答题吗？'))

  async function open() {
    try {
      const isNew = query.type === '1'
      if (isNew && !(await mayBegin())) return await leave()
      question.value = await (isNew ? startAnswer : continueAnswer)(activityId)
      // a page that loads anew, or is come back to, must go on with this paper
      if (isNew) await router.replace({ query: { ...query, type: '2' } })
      summary.value = await fetchSummary(question.value.lotteryAnswerRecordId).catch(() => undefined)
    } catch (reason) {
      await leaveWith(reason)
    }
  }

  /** the same question, to be answered anew */
  const clear = () => void (question.value = { ...question.value! })

  async function follow(result: CommitResult) {
    if (result.status === 'false') {
      clear()
      isWrong.value = true
    } else if (result.status === 'next') question.value = await getNextQuestion(question.value!)
    else if (result.status === 'finish') {
      useQuizHandover().result = result
      await router.replace({ name: 'clearance', query: { activityId, sharePeopleId: query.sharePeopleId } })
    }
  }

  async function refused(reason: unknown) {
    // a refusal, too, may say how the paper goes on
    const result = reason instanceof Failure ? resultIn(reason) : undefined
    if (result) {
      isAsk.value = result.forHelp
      return follow(result).catch(leaveWith)
    }
    if (!(reason instanceof Failure && reason.noReply)) clear()
    if (reason instanceof Failure && reason.code === 'E005') hasEnded.value = true
    else if (reason instanceof Failure && ending.includes(reason.code)) await leaveWith(reason)
    else $tool.showFailure(reason)
  }

  /** Nobody knows whether the last answer has arrived. */
  let isUnsure = false
  /** Asks where the paper stands: true when it is still at the same question, whose choice then stays. */
  async function findPlace() {
    const now = await continueAnswer(activityId)
    isUnsure = false
    if (sameId(now.id, question.value!.id)) return true
    question.value = now
    return false
  }
  /** The lost answer may also have been the last one: the paper itself then tells how it went. */
  const isStillHere = () =>
    findPlace().catch((reason) => {
      if (!(reason instanceof Failure) || !ending.includes(reason.code)) throw reason
      isUnsure = false
      hasEnded.value = true
      return false
    })

  const submit = once(async (answer: string) => {
    if (wait.value || askFriend.busy) return $tool.showMessage('求助好友中...')
    const asked = question.value!
    try {
      if (isUnsure && !(await isStillHere())) return
      const result = await commitAnswer(asked, answer)
      isAsk.value = result.forHelp
      await follow(result).catch(leaveWith)
    } catch (reason) {
      if (!(reason instanceof Failure) || !reason.noReply) return refused(reason)
      isUnsure = true
      await isStillHere().then((same) => same && $tool.showMessage('网络不稳定，答案没有提交成功，请再次提交'), refused)
    }
  })

  // The paper goes on after a minute, whatever the friend does. The phone may sleep meanwhile, so the clock counts.
  const later = useLater()
  const end = ref(0)
  const left = countdown(() => end.value)
  const wait = shallowRef<CommitResult>()
  watch(left, async (seconds) => {
    const result = wait.value
    if (seconds > 0 || !result) return
    wait.value = undefined
    await follow(result).then(() => later(200, () => $tool.showMessage(helped)), leaveWith)
  })

  const askFriend = once(async () => {
    isWrong.value = false
    isAsk.value = true
    try {
      wait.value = await forHelp(question.value!)
      end.value = Date.now() + helpTime
    } catch (reason) {
      await refused(reason)
      if (!(reason instanceof Failure) || !reason.noReply) return
      // who was heard all the same is past the question; the others may ask again
      if (!(await findPlace().catch(() => true))) return $tool.showMessage(helped)
      isWrong.value = true
      isAsk.value = false
    }
  })

  // the poster covers the page first; then this does
  const isPosterShown = ref(false)
  let cover: { end(): void } | undefined
  watch(() => Boolean(wait.value) && !isPosterShown.value, (on) => {
    cover?.end()
    cover = on ? $tool.layer('求助好友中...') : undefined
  })
  onScopeDispose(() => cover?.end())

  void open()
  return { query, question, summary, isWrong, hasEnded, isAsk, submit, askFriend, isPosterShown, isWaiting: computed(() => Boolean(wait.value)), leave }
}
