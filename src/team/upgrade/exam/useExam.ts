import { computed, ref, shallowRef, watch } from 'vue'
import { Failure } from '@/core/servers/http'
import { once } from '@/core/servers/requests'
import { note, noted } from '@/core/screens/noted'
import { router } from '@/core/screens/router'
import { countdown, onShown, useQuery, useVisible } from '@/core/screens/screen'
import { isStep } from '@/core/screens/steps'
import { useSettling } from '@/core/servers/settling'
import { stored } from '@/core/phone/stored'
import { $tool } from '@/core/screens/tool'
import { answerAfterTap } from './answers'
import { commitExam, fetchScore, startExam, type ExamPaper } from './api'
import { toProgress } from './leave'

interface RunningExam {
  paper: ExamPaper
  answers: string[]
  end: number
}
/** A phone may load the page anew, or the login run out, while the member is still answering. */
const running = stored<RunningExam>('runningExam', 'member')
const hasEnded = ({ end }: RunningExam) => end > 0 && end <= Date.now()

/** Each entry of the history gets one paper: coming back to it, or loading the page anew, must not use up an attempt. */
function isFirstTime() {
  if (noted().hadPaper) return false
  note({ hadPaper: true })
  return true
}

/** One paper, from its start until it is handed in, by the member or by the clock. */
export function useExam() {
  const { version } = useQuery()
  const visible = useVisible()
  const paper = shallowRef<ExamPaper>()
  /** why there is no paper */
  const refusal = shallowRef<Failure>()
  const answers = ref<string[]>([])
  const end = ref(0)
  const left = countdown(() => end.value)
  const isOver = () => end.value > 0 && left.value <= 0
  const isIn = ref(false)

  const keep = () => paper.value && running.set({ paper: paper.value, answers: answers.value, end: end.value })
  async function goOn(kept: RunningExam, isAskedFor: boolean) {
    answers.value = kept.answers
    end.value = kept.end
    paper.value = kept.paper
    if (await settle.findEarlier()) return finish()
    if (isAskedFor) $tool.showMessage('上次的考试还没有结束，请继续作答')
    // what was answered in time still counts, or at least gets its score
    if (hasEnded(kept)) await handIn()
  }

  async function start() {
    const isFirst = isFirstTime()
    const kept = running.get()
    if (kept && !(isFirst && hasEnded(kept))) return goOn(kept, isFirst).catch($tool.showFailure)
    if (!isFirst || !(isStep() || (await $tool.showConfirm('确认开始考试吗？', { title: '请认真阅读考试规则' })))) return toProgress()
    try {
      const given = await startExam(version)
      if (!given.examId) return await toProgress()
      answers.value = given.questionList.map(() => '')
      end.value = given.examSeconds && Date.now() + given.examSeconds * 1000
      paper.value = given
      keep()
    } catch (failure) {
      if (!(failure instanceof Failure)) throw failure
      if (!failure.noReply) return void (refusal.value = failure)
      $tool.showMessage(failure.message)
      await toProgress()
    }
  }

  const examId = computed(() => paper.value?.examId ?? '')
  const settle = useSettling('exam', {
    word: '提交',
    keeps: () => ({ examId: examId.value }),
    concerns: (sent) => sent.examId === examId.value,
    isDone: (sent) => fetchScore(sent.examId).then(() => true, (failure: Failure) => {
      if (failure.noReply) throw failure
      return false
    }),
  })
  // the clock may hand it in while the member looks at another screen
  const toResult = async () => visible.value && router.replace({ name: 'testResult', query: { examId: examId.value } })
  async function finish() {
    isIn.value = true
    running.remove()
    await toResult()
  }
  async function send() {
    $tool.showMessage(await settle(null, () => commitExam(examId.value, answers.value, version)))
    await finish()
  }
  const handIn = once(async () => {
    // without a network the result's screen may not have opened
    if (isIn.value) return void (await toResult())
    const wasOver = isOver()
    try {
      await send()
    } catch (failure) {
      // the time ended meanwhile: its own attempt is still due
      if (wasOver || !isOver()) throw failure
      await send()
    }
  })
  watch(left, () => {
    if (!isOver() || isIn.value) return
    if (visible.value) $tool.hideQuestion()
    handIn().catch($tool.showFailure)
  })
  onShown(() => void (isIn.value && toResult()))
  void start()

  return {
    paper, refusal, answers, left, handIn,
    isTimed: computed(() => end.value > 0),
    tick(index: number, key: string) {
      if (isIn.value || handIn.busy) return
      answers.value[index] = answerAfterTap(paper.value!.questionList[index]!, answers.value[index]!, key)
      keep()
    },
    /** leaving would throw something away */
    isUnderWay: () => !isIn.value && answers.value.some(Boolean),
    /** The next exam is a new one, unless this one may still be on its way to the server. */
    giveUp: () => settle.isOpen() || running.remove(),
  }
}
