import type { Process } from './api'

/** Rows that hold anything; the others aren't sent. */
export const filled = (rows: Process[]) => rows.filter(({ processDesc, processImgUrl }) => processDesc || processImgUrl)

/** Why rows can't be submitted: the first one that is half done, or nothing at all; "" when they can. */
export function processProblem(rows: Process[]): string {
  for (const [i, { processDesc, processImgUrl }] of rows.entries()) {
    if (processDesc && !processImgUrl) return `第${i + 1}条图片不能为空`
    if (processImgUrl && !processDesc) return `第${i + 1}条描述不能为空`
  }
  return filled(rows).length ? '' : '请补充过程描述和图片'
}
