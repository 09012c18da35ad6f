import { minus, moneyInFull, yuan } from '@/core/values/money'
import type { Balance } from './api'

/** Never below nothing, and never more frozen than there is. */
export function accountSums({ allAmount, freezenAmount }: Pick<Balance, 'allAmount' | 'freezenAmount'>) {
  const atLeastNothing = (amount: number) => moneyInFull(Math.max(0, amount))
  const frozen = yuan(freezenAmount) > yuan(allAmount) ? allAmount : freezenAmount
  return { total: atLeastNothing(allAmount), frozen: moneyInFull(Math.max(0, frozen)), available: atLeastNothing(minus(allAmount, frozen)) }
}
