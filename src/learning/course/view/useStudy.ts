import { type ShallowRef } from 'vue'
import { tellChange } from '@/core/screens/changes'
import { Failure } from '@/core/servers/http'
import { once } from '@/core/servers/requests'
import { onLeft, onShown } from '@/core/screens/screen'
import { $tool } from '@/core/screens/tool'
import { fetchCourse, finishCourse, reportStudy, type CourseDetail } from '../api'
import { renewLearner } from '../learner'
import { missingTime, studyTime } from './studyTime'

const isVideo = (course: CourseDetail) => course.courseType === 1
const isFinished = (course: CourseDetail) => course.studyStatus === 2

/** The time that the member studies a course: a text from when it shows, a video while it plays. It counts until the course is finished. */
export function useStudy(id: string, course: Readonly<ShallowRef<CourseDetail | undefined>>) {
  const time = studyTime(report)
  const total = () => (course.value?.studySeconds ?? 0) + Math.round(time.seconds())

  function report() {
    const now = course.value
    if (!now || isFinished(now)) return
    // lists that were read again meanwhile take it for not begun; a lost report does no harm, as the next one tells all again
    reportStudy(id, total()).then(() => tellChange('course', id, { studyStatus: now.studyStatus || 1 }), () => undefined)
  }
  function study() {
    if (course.value && !isFinished(course.value)) time.start()
  }
  const studyText = () => void (course.value && !isVideo(course.value) && study())

  onShown(studyText)
  onLeft(() => {
    report()
    time.stop()
  })

  /** An answer that got lost may have been a yes. */
  async function sendFinish() {
    try {
      await finishCourse(id, total() + 1)
    } catch (failure) {
      const now = failure instanceof Failure && failure.noReply ? await fetchCourse(id).catch(() => undefined) : undefined
      if (!now || !isFinished(now)) throw failure
    }
  }

  const finish = once(async () => {
    const now = course.value
    if (!now) return
    const missing = missingTime(isVideo(now) ? now.videoSeconds : now.textSeconds, now.studySeconds + time.seconds())
    if (missing) return $tool.showMessage(missing)
    await sendFinish()
    now.studyStatus = 2
    time.stop()
    tellChange('course', id, { studyStatus: 2 })
    $tool.showMessage('课程成功学习，获得奖励5积分')
    // the points may open the next course
    renewLearner()
  })

  return { studyText, study, pause: time.stop, finish }
}
