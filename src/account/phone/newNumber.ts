/** The ranges from which mobile numbers are given out. */
const givenOut = /^1([3789]\d|4[5-9]|[56][0-35-9])\d{8}$/

/** What speaks against a number in place of the bound one. */
export function numberProblem(phone: string, bound: string) {
  if (!givenOut.test(phone)) return '请输入正确手机号'
  return phone === bound ? '该手机号与当前绑定手机号相同' : undefined
}
