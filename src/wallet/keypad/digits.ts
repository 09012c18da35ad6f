export const passwordLength = 6

/** The digits of a pay password after a key was pressed: never more than it has. */
export const pressed = (digits: string, key: string) =>
  key === 'del' ? digits.slice(0, -1) : (digits + key).slice(0, passwordLength)

/**
 * What is said of a wrong pay password, of which there were so many today; "" where the server gave no number. After five
 * none is taken until tomorrow.
 */
export function wrongPassword(count: string) {
  if (!/^\d+$/.test(count.trim())) return ''
  const left = 5 - Number(count)
  if (left < 1) return '支付密码输入错误次数太多，今日已被锁定'
  return `支付密码不正确，您还可以输入${left}次${left < 3 ? `，${left}次错误后您的密码今日将被锁定` : ''}`
}
