import type { SubGoods } from '../record'

const ratioRows = 20

/** As many rows as the dialog has, the first ones filled. */
export const toRatioRows = (stored: SubGoods[]): SubGoods[] =>
  Array.from({ length: ratioRows }, (_, i) => ({ subName: stored[i]?.subName ?? '', ratio: stored[i]?.ratio ?? '' }))

/** Without the first two there are no shares at all. */
export const areNone = ([first, second]: SubGoods[]) => ![first, second].some((row) => row?.subName || row?.ratio)

export function ratioProblem(rows: SubGoods[]): string {
  const said = (i: number, problem: string) => `子商品${i + 1}${problem}`
  const gap = (from: number, to: number, isNeeded: boolean) => {
    for (const [i, { subName, ratio }] of rows.entries()) {
      if (i < from || i >= to) continue
      if (!subName && (ratio || isNeeded)) return said(i, '名称不能为空')
      if (!ratio && (subName || isNeeded)) return said(i, '价值占比不能为空')
      if (ratio && !isNeeded && !/^\+?[1-9]\d*$/.test(ratio)) return said(i, '价值占比应为正整数')
    }
    return ''
  }
  const total = rows.reduce((sum, { ratio }) => sum + Number(ratio), 0)
  return gap(0, 2, true) || gap(0, rows.length, false) || (total === 100 ? '' : '所有子商品价值占比未达到或已超过100%')
}
