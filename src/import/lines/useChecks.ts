import { copy } from '@/core/phone/clipboard'
import { Failure } from '@/core/servers/http'
import { once } from '@/core/servers/requests'
import { $tool } from '@/core/screens/tool'
import { checkAddress } from './api'
import { checkLines, splitLines, type CustomerLine, type ImportOrderItem, type LineRules } from './lines'
import type { Batch } from './useBatch'

export const mostPieces = 300

interface Suggestion {
  /** place among the orders that were sent, from 1 */
  lineNum: number | string
  recommendedAddress: string
}
/** The address that the server would understand, where it knows one. */
export const suggestionOf = ({ code, data }: Failure) => (code === 'A001' && data ? (data as Suggestion) : undefined)

/** Every line as an order, or nothing: then the member is told what is wrong, and the line may move to the error box. */
export function ordersOf(batch: Batch, lines: CustomerLine[], rules: LineRules, moves = true): ImportOrderItem[] | undefined {
  if (!lines.length) return void $tool.showMessage('请填写订单信息！')
  const { items, fault } = checkLines(lines, rules)
  if (!fault) return items
  const { line, message, lack, stays } = fault
  const which = `第${line.number}条,`
  const why = message.startsWith(which) ? message : which + (lack ?? message)
  if (!moves) batch.blame(why)
  else if (stays) batch.refused.value = { line }
  else batch.setAside(line, why)
  $tool.showMessage(stays ? `${message}\n第${line.number}条，${line.fields[1]?.trim()}` : message)
}

/** The server has refused one of the lines sent: it is corrected as the server suggests, or moves to the error box. */
export async function settleRefusal(batch: Batch, sent: CustomerLine[], failure: Failure) {
  const better = suggestionOf(failure)
  const number = better?.lineNum ?? /^第\s*(\d+)/.exec(failure.message)?.[1]
  const line = sent[Number(number) - 1]
  if (!better) {
    if (line) batch.setAside(line, failure.message)
    return $tool.showFailure(failure)
  }
  const title = `第${better.lineNum}条地址不正确，为您推荐建议地址`
  const accepted = await $tool.showConfirm(better.recommendedAddress, { title, confirm: '使用建议地址' })
  if (!line) return
  if (accepted) batch.replace(line, [better.recommendedAddress, ...line.fields.slice(1)].join('，'))
  else batch.setAside(line, failure.message)
}

/** "校验地址" and "插入": the lines are checked here, then by the server, and nothing is ordered. */
export function useChecks(batch: Batch, goodsId?: string, rules: LineRules = { most: mostPieces }) {
  const check = once(async () => {
    const lines = splitLines(batch.text.value)
    const items = ordersOf(batch, lines, rules)
    if (!items) return
    try {
      await checkAddress(items, goodsId)
    } catch (error) {
      return error instanceof Failure && error.code ? settleRefusal(batch, lines, error) : $tool.showFailure(error)
    }
    const copied = await copy(batch.text.value)
    $tool.showMessage((copied ? '验证通过,已复制到粘贴板！' : '验证通过,该浏览器不支持自动复制,请手动复制地址！') + batch.faultyLeft('通过'))
  })

  const insert = once(async () => {
    const items = ordersOf(batch, splitLines(batch.errorText.value), rules, false)
    if (!items) return
    try {
      await checkAddress(items, goodsId)
      batch.takeBack()
    } catch (error) {
      if (error instanceof Failure && error.code) batch.blame(error.message)
      $tool.showFailure(error)
    }
  })

  return { check, insert }
}
