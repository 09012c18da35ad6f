/** A total with its thousands apart; nothing counts as 0. */
export function grouped(total: string) {
  const [whole = '', ...decimals] = (total || '0').split('.')
  return [whole.replace(/\B(?=(\d{3})+$)/g, ','), ...decimals.slice(0, 1)].filter(Boolean).join('.')
}
