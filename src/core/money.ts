/** A price as the server writes it, without a decimal part that is zero: cut as text, never rounded. None is "0". */
export function priceText(price?: string | number | null): string {
  const [whole = '', decimals = ''] = String(price || 0).split('.')
  return Number(decimals) ? `${whole}.${decimals}` : whole
}
