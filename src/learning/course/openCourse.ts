import { awaited } from '@/core/answers'
import { openUrl } from '@/core/links'
import { once } from '@/core/requests'
import { router } from '@/core/router'
import { $tool } from '@/core/tool'
import { notForThem, tooFewPoints } from './access'
import { saveBrowse, type CourseRow } from './api'
import { leaveIfRefused, readLearner, readTrial } from './learner'

interface Way {
  /** a course outside the platform opens for everybody */
  outsideForAll?: boolean
  /** whom it is for doesn't matter */
  forAll?: boolean
  /** isn't noted among those viewed */
  unnoted?: boolean
}

async function refusal(course: CourseRow, { forAll }: Way): Promise<string> {
  const learner = await readLearner()
  const points = tooFewPoints(course, learner)
  if (points || forAll || course.courseUrl) return points
  return notForThem(course, learner.level, learner.level === 3 && (await readTrial()))
}

/** Opens a course, or says why the member may not study it. True when it has opened. */
export const openCourse = once(async (course: CourseRow, way: Way = {}): Promise<boolean> => {
  if (!course.courseUrl || !way.outsideForAll) {
    try {
      // others may have asked for what this waits for
      const reason = await awaited(refusal(course, way))
      $tool.showMessage(reason)
      if (reason) return false
    } catch (failure) {
      await leaveIfRefused(failure)
      return false
    }
  }
  if (course.courseUrl) {
    await openUrl(course.courseUrl)
    return true
  }
  if (!way.unnoted) saveBrowse(course.bcCourseId).catch(() => undefined)
  await router.push({ name: 'courseView', query: { id: course.bcCourseId } })
  return true
})
