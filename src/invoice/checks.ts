/** Whether something is wrong, and what is said then. */
export type Check = [isWrong: boolean, message: string]

/** What the first failed check says; "" where all pass. */
export const firstProblem = (checks: Check[]) => checks.find(([isWrong]) => isWrong)?.[1] ?? ''

export const isBlank = (text: string) => /^ +$/.test(text)
/** no letter, digit or sign of a name or a number */
export const hasSpecial = (text: string) => /[ !#$&'*,./:;<=>?@[\]^`{|}~‘“”…、。《》【】！，：；？￥]/.test(text)
export const isCompanyName = (text: string) => /^[\u4e00-\u9fa5A-Za-z0-9()（）&-]{2,50}$/.test(text)
export const isPhone = (text: string) => /^[\d-]+$/.test(text)
export const isEmail = (text: string) => /^[A-Za-z\d]+([-_.][A-Za-z\d]+)*@([A-Za-z\d-]+\.)+[A-Za-z]{2,}$/.test(text)

export const noSpecial = (field: string) => `${field}禁止含特殊字符或空格，请重新输入`

/** `anyLength` where a number that was taken once may be kept. */
export const taxNoChecks = (taxNo: string, { anyLength = false } = {}): Check[] => [
  [!taxNo, '请填写公司税号'],
  [!anyLength && (taxNo.length < 6 || taxNo.length > 20), '请填写正确的公司税号'],
  [hasSpecial(taxNo), noSpecial('公司税号')],
  [/[IOZSV]/.test(taxNo), '公司税号禁止含IOZSV字母或空格，请重新输入'],
]
