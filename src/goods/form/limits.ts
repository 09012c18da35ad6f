import type { GoodsRecord, LimitRow } from '../record'

const wholeNumber = /^\+?[1-9]\d*$/

export const buyerKinds = ['非实体店会员', '实体店会员', '非会员'] as const
const kindOf = (row: LimitRow) => buyerKinds[row.consumerType ?? 2] ?? '非会员'

/** Which rule a stored goods has: "0" none, "1" by kind of buyer, "2" for new members. */
export function limitRule({ piecesLimitFlag, goodsLimitType }: Pick<GoodsRecord, 'piecesLimitFlag' | 'goodsLimitType'>) {
  if (!piecesLimitFlag) return '0'
  return { 0: '1', 1: '2' }[goodsLimitType] ?? ''
}

/** The rows that a rule has on the screen, filled with what is stored for them. */
export function limitRows(rule: string, stored: LimitRow[] = []): LimitRow[] {
  if (rule === '2') return [{ piecesLimit: stored.find(({ consumerType }) => consumerType === undefined)?.piecesLimit ?? '' }]
  if (rule !== '1') return []
  return buyerKinds.map((_, consumerType) => {
    const { timeLimit = '', piecesLimit = '' } = stored.find((row) => row.consumerType === consumerType) ?? {}
    return { consumerType, timeLimit, piecesLimit }
  })
}

export function limitProblem(rule: string, rows: LimitRow[]): string {
  if (rule === '2') return rows.every(({ piecesLimit }) => !piecesLimit || wholeNumber.test(piecesLimit)) ? '' : '新用户限购数量必须为正整数'
  for (const row of rule === '1' ? rows : []) {
    const { timeLimit, piecesLimit } = row
    if (!timeLimit && !piecesLimit) continue
    const problem = !piecesLimit ? '限购数量不能为空' : !timeLimit ? '限购期限不能为空'
      : !wholeNumber.test(timeLimit) ? '限购期限必须为正整数' : !wholeNumber.test(piecesLimit) ? '限购数量必须为正整数' : ''
    if (problem) return kindOf(row) + problem
  }
  return ''
}

/** What is stored of them: rows without a word are left out. */
export const filledLimits = (rows: LimitRow[]) => rows.filter(({ piecesLimit }) => piecesLimit)
