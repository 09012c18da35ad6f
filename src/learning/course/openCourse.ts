import { awaited, wasLeft } from '@/core/screens/answers'
import { openUrl } from '@/core/phone/links'
import { router } from '@/core/screens/router'
import { $tool } from '@/core/screens/tool'
import { notForThem, tooFewPoints } from './access'
import { saveBrowse, type CourseRow, type Learner } from './api'
import { leaveIfRefused, loadLearner, readLearner, readTrial } from './learner'

interface Way {
  /** a course outside the platform opens for everybody */
  outsideForAll?: boolean
  /** whom it is for doesn't matter */
  forAll?: boolean
  /** isn't noted among those viewed */
  unnoted?: boolean
}

async function refusal(course: CourseRow, { forAll }: Way): Promise<string> {
  const judge = async (learner: Learner) =>
    tooFewPoints(course, learner) || (forAll || course.courseUrl ? '' : notForThem(course, learner.level, learner.level === 3 && (await readTrial())))
  // points come in many ways: a no counts only by what the server knows now
  return (await judge(await readLearner())) && judge(await loadLearner())
}

let newest: CourseRow | undefined

/** Opens a course, or says why the member may not study it. True when it has opened; of several taps the newest counts. */
export async function openCourse(course: CourseRow, way: Way = {}): Promise<boolean> {
  if (newest === course) return false
  newest = course
  try {
    if (!course.courseUrl || !way.outsideForAll) {
      // others may have asked for what this waits for
      const reason = await awaited(refusal(course, way))
      if (newest !== course || wasLeft()) return false
      $tool.showMessage(reason)
      if (reason) return false
    }
    if (course.courseUrl) {
      await openUrl(course.courseUrl)
      return true
    }
    if (!way.unnoted) saveBrowse(course.bcCourseId).catch(() => undefined)
    await router.push({ name: 'courseView', query: { id: course.bcCourseId } })
    return true
  } catch (failure) {
    if (newest === course) await leaveIfRefused(failure)
    return false
  } finally {
    if (newest === course) newest = undefined
  }
}
