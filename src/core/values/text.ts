/** A mobile number: 11 digits that begin with 1. */
export const checkMobile = (text?: string | null) => /^1\d{10}$/.test(text ?? '')

/** Without blanks, and without the marks that chats put around copied numbers: for names that are compared, and whatever never holds one. */
export const bare = (text: string) => text.replace(/[\s\u202a-\u202f]/g, '')

/**
 * What a phone field keeps: the digits. Phones fill in their own numbers as "138 1000 0002", "+86 138-1000-0002" or in
 * full-width digits; the country's code goes with the last digit.
 */
export const typedMobile = (text: string) => text.normalize('NFKC').replace(/\D/g, '').replace(/^(00)?86(?=1\d{10}$)/, '')

/** The same where something else may be typed, too: only a text that is a mobile number changes. */
export function plainMobile(text: string) {
  const number = typedMobile(text)
  return checkMobile(number) && !/[^\d\s+()\-\u200b-\u202e]/.test(text.normalize('NFKC')) ? number : text
}

/** Digits with at most one decimal point among or after them. */
export const checkNum = (text?: string | null) => /^\d+\.?\d*$/.test(text ?? '')

/** The decimal number in a text typed with stray characters: "a1b2.3.4" gives "12.34". */
export function textToNum(text: string) {
  const [whole = '', ...rest] = text.replace(/[^\d.]/g, '').replace(/^\./, '').replace(/\.{2,}/g, '.').split('.')
  return rest.length ? `${whole}.${rest.join('')}` : whole
}

const widthOf = (char: string) => (char.charCodeAt(0) <= 128 ? 1 : 2 * char.length)

/** Cuts a text at a width in which Latin letters count 1 and all others 2; never halves a character. */
export function sliceStr(text: string, width: number) {
  const chars = [...text]
  if (chars.reduce((sum, char) => sum + widthOf(char), 0) <= width) return text
  let left = width
  let end = 0
  while (end < chars.length && (left -= widthOf(chars[end] ?? '')) >= 0) end++
  return chars.slice(0, end).join('') + '...'
}

/** A message that may be the same as the one before it: it is heard again only where it changes, if unseen. */
export const saidAgain = (text: string, before: string) => (text === before ? `${text}\u200b` : text)

/** How many characters wide a text is: for boxes that don't grow with their letters. Digits and Latin letters are narrower. */
export const lengthOf = (text: string) => [...text].reduce((sum, one) => sum + (one > 'ÿ' ? 1 : 0.6), 0)

/** For names that share their line: from seven characters on the first five. */
export const shortName = (name: string) => ([...name].length > 6 ? `${[...name].slice(0, 5).join('')}...` : name)

/** 138****0001 */
export const maskPhone = (phone: string) => phone.replace(/^(\d{3})\d+(\d{4})$/, '$1****$2')
/** "林**", also for longer names; a single character says too much */
export const maskName = (name?: string | null) => (name && name.length > 1 ? name[0] + (name.length > 2 ? '**' : '*') : '')
/** "33***********28" */
export const maskIdNo = (number: string) => (number.length > 4 ? number.slice(0, 2) + '*'.repeat(11) + number.slice(-2) : number)

/** Counts as people read them: from 10000 on in ten-thousands, cut to two decimals or as many as given. */
export function formatNumber(value?: string | number | null, decimals = 2) {
  if (!value) return '0'
  return Number(value) < 10000 ? String(value) : `${Math.floor(Number(value) / 10 ** (4 - decimals)) / 10 ** decimals}万`
}
