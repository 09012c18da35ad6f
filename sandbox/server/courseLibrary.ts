import type { Category, LibraryCourse } from '../../src/learning/course/library/api'
import type { Sent } from '../../src/core/values/record'
import { courseLibrary, receivers } from '../world/courseLibrary'
import { people } from '../world/people'
import { page, Refusal, said, type Answers, type Ask } from './answer'

const staffOnly = ({ world, peopleId }: Ask) => {
  if (people(world).get(peopleId).level !== 1) throw new Refusal('E001', '暂无权限')
}

function categories({ world, peopleId, query }: Ask): Sent<Category>[] {
  const { types, of, studied } = courseLibrary(world)
  return types.filter(({ pid }) => pid === Number(query.pid)).map(({ id, title, typePic, subTitle }) =>
    ({ id, title, typePic, subTitle, news: of(id).filter((one) => !studied.has(`${peopleId} ${one.id}`)).length, courseCount: of(id).length }))
}

export const courseLibraryCalls: Answers = {
  'GET /api/course/courseTypeList': categories,
  /** where a course may be filed: within a category, or beside a part of one */
  'GET /api/course/findTypeList'(ask) {
    const { types } = courseLibrary(ask.world)
    const around = types.find(({ id }) => id === Number(ask.query.pid))?.pid
    return categories(around ? { ...ask, query: { pid: String(around) } } : ask)
  },
  'GET /api/course/list'({ world, peopleId, query }): { courseLList: Sent<LibraryCourse>[]; count: number } {
    const { of, studied } = courseLibrary(world)
    const rows = of(Number(query.typeId || query.pid)).filter(({ courseTitle }) => courseTitle.includes(query.keyword ?? ''))
    return {
      courseLList: page(rows, query).map((one) => ({ ...one, receiver: receivers[Number(one.receiver)]!, newFlag: !studied.has(`${peopleId} ${one.id}`) })),
      count: rows.length,
    }
  },
  'GET /api/course/get'({ world, peopleId, query }): Sent<Omit<LibraryCourse, 'newFlag'>> {
    const { get, studied } = courseLibrary(world)
    const found = get(query.id)
    if (found.courseUrl) studied.add(`${peopleId} ${found.id}`)
    return found
  },
  'POST /api/course/delete'(ask) {
    staffOnly(ask)
    const { get, remove } = courseLibrary(ask.world)
    remove(get((ask.body as { id: unknown }).id).id)
  },
  'POST manage//api/course/save'(ask) {
    staffOnly(ask)
    const { id, typeId, topFlag, ...fields } = ask.body as Record<'id' | 'courseTitle' | 'courseUrl' | 'coursePassword' | 'coursePicPath' | 'topFlag' | 'receiver' | 'typeId', string>
    if (!fields.courseTitle || !fields.courseUrl || !typeId) throw new Refusal('E001', '课程信息不完整')
    courseLibrary(ask.world).save(id ? Number(id) : undefined, { ...fields, typeId: Number(typeId), topFlag: Number(topFlag) })
    return said(id ? '保存成功' : '发布成功')
  },
}
