import { expect, test } from 'vitest'
import { processProblem } from './processes'

const row = (kept: string) => ({ id: '', processDesc: kept.includes('t') ? '发了朋友圈' : '', processImgUrl: kept.includes('p') ? 'a.png' : '' })

test.each([
  [['tp', 'p', 't'], '第2条描述不能为空'],
  [['', 't'], '第2条图片不能为空'],
  [['', ''], '请补充过程描述和图片'],
  [['', 'tp', ''], ''],
])('rows %j', (rows, problem) => expect(processProblem(rows.map(row))).toBe(problem))
