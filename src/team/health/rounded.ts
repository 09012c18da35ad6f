/** From 10000 on in ten-thousands, rounded to two decimals. */
export const rounded = (value: number, unit = 'w') => (value > 9999 ? `${Number((value / 10000).toFixed(2))}${unit}` : String(value))
