import { room } from '.'
import { Refusal } from '../server/answer'
import { dayFrom, stamp } from './calendar'
import { picture } from './pictures'

export interface LibraryCourse {
  id: number
  courseTitle: string
  coursePicPath: string
  /** on an outside platform; "" for what nobody may watch */
  courseUrl: string
  coursePassword: string
  typeId: number
  /** 0 everybody, 1 distributors, 2 customers */
  receiver: string
  topFlag: number
  releaseTime: string
}
export const receivers = ['所有用户', '经销商', '客户']

/** The older library: courses on outside platforms, some behind a password. Staff look after it. */
export const courseLibrary = room((world) => {
  const types = [
    { id: 101, pid: 0, title: '新人必修', typePic: picture('goods/课本-1.png'), subTitle: '重要' },
    { id: 102, pid: 0, title: '社群运营', typePic: picture('goods/喇叭-2.png'), subTitle: '' },
    { id: 103, pid: 0, title: '商品课程', typePic: picture('goods/灯泡-3.png'), subTitle: '' },
    { id: 111, pid: 101, title: '入门', typePic: '', subTitle: '' },
    { id: 112, pid: 101, title: '进阶', typePic: '', subTitle: '' },
    { id: 131, pid: 103, title: '水果', typePic: '', subTitle: '' },
    { id: 132, pid: 103, title: '礼盒', typePic: '', subTitle: '' },
  ]
  const rows: LibraryCourse[] = []
  const add = (id: number, typeId: number, courseTitle: string, cover: string, more: Partial<LibraryCourse> = {}) =>
    rows.push({
      id, typeId, courseTitle, coursePicPath: picture(`goods/${cover}-${id}.png`), courseUrl: `https://school.example/lessons/${id}`, coursePassword: '',
      receiver: '0', topFlag: 0, releaseTime: stamp(dayFrom(world, -(id % 30) - 1, '09:30')), ...more,
    })
  add(9001, 111, '掌柜第一周要做的五件事', '课本', { topFlag: 1, coursePassword: 'VM2025' })
  add(9002, 111, '怎样介绍当季水果', '灯泡')
  add(9003, 112, '带团队的三个习惯', '毕业帽', { receiver: '1', courseUrl: '' })
  add(9101, 131, '阳山水蜜桃的一生', '水蜜桃')
  add(9102, 131, '樱桃分级与包装', '樱桃', { receiver: '1' })
  add(9103, 132, '端午礼盒的三种搭配', '礼盒')

  return {
    types, rows,
    studied: new Set<string>(),
    get(id: unknown) {
      const found = rows.find((one) => one.id === Number(id))
      if (!found) throw new Refusal('E001', '课程不存在')
      return found
    },
    /** those of a category, its sub-categories included; pinned ones first */
    of: (typeId: number) => rows
      .filter((one) => one.typeId === typeId || types.find(({ id }) => id === one.typeId)?.pid === typeId)
      .sort((one, other) => other.topFlag - one.topFlag || (one.releaseTime < other.releaseTime ? 1 : -1)),
    save(id: number | undefined, fields: Omit<LibraryCourse, 'id' | 'releaseTime'>) {
      const known = rows.find((one) => one.id === id)
      if (known) Object.assign(known, fields)
      else rows.push({ ...fields, id: Math.max(...rows.map((one) => one.id)) + 1, releaseTime: stamp(world.now()) })
    },
    remove: (id: number) => void rows.splice(rows.findIndex((one) => one.id === id), 1),
  }
})
