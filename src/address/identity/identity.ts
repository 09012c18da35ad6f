import { bare } from '@/core/values/text'

export const idTypes = [
  { value: '1', label: '身份证' },
  { value: '2', label: '港澳居民来往内地通行证' },
  { value: '3', label: '台湾居民来往大陆通行证' },
  { value: '4', label: '护照' },
]
export const idTypeName = (idType: string) => idTypes.find((one) => one.value === idType)?.label ?? ''

export interface Identity {
  /** the name as on the paper */
  realName: string
  /** "" until one of `idTypes` was chosen */
  idType: string
  idNo: string
}

export const cleanIdentity = ({ realName, idType, idNo }: Identity): Identity =>
  ({ realName: bare(realName), idType, idNo: bare(idNo) })

const date = '(0[1-9]|1[0-2])(0[1-9]|[12]\\d|3[01])'
/** of the old form with 15 digits, or of today's with 18 */
const idCard = new RegExp(`^[1-9]\\d{5}(\\d{2}${date}\\d{3}|(18|19|[23]\\d)\\d{2}${date}\\d{3}[\\dXx])$`)

/** What is wrong with it; "" for nothing. */
export function identityProblem(identity: Identity, longestName = 12): string {
  const { realName, idType, idNo } = cleanIdentity(identity)
  if (!realName) return '请输入真实姓名'
  if (!/^[\u4e00-\u9fa5\uf900-\ufa2d·s]{2,}$/.test(realName) || realName.length > longestName) return '真实姓名不正确'
  if (!idType) return '请选择证件类型'
  if (!idNo) return '请输入证件号码'
  const right = idType === '1' ? idCard.test(idNo) : idNo.length <= 20
  return right ? '' : `${idTypeName(idType)}号不正确`
}
