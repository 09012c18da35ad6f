import type { CourseForm } from './api'

/** What keeps a course from being published; "" when nothing does. */
export function problemOf({ courseTitle, coursePicPath, courseUrl, typeId, receiver }: CourseForm): string {
  if (!courseTitle) return '请填写课程名称'
  if (!coursePicPath) return '请上传封面图片'
  if (!courseUrl) return '请填写课程链接'
  if (!courseUrl.includes('http')) return '请填写正确的课程链接'
  if (!typeId) return '请选择课程类别'
  return receiver ? '' : '请选择培训对象'
}
