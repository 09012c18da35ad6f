import { forForm } from '@/core/values/asItCame'
import { bare, checkMobile, typedMobile } from '@/core/values/text'
import { parseDate } from '@/core/values/time'
import { regionProblem, type FormRegion } from '@/address'
import { savedRegion } from '../../marketing/details/address'
import { toRecord, type CustomerRecord, type Receiving } from '../api'

/** A customer record while it is filled in, with its region as the form shows it. */
export interface RecordForm extends CustomerRecord {
  provinces: string
  /** code of the region's last level */
  value: string
}

const regionOf = (one: Receiving) => savedRegion({
  ciProvince: one.cidProvince, ciCity: one.cidCity, ciArea: one.cidArea,
  ciProvinceCode: one.cidProvinceCode, ciCityCode: one.cidCityCode, ciAreaCode: one.cidAreaCode,
})

/** The form of a record as it came. */
export const formOf = forForm((came: CustomerRecord): RecordForm => {
  const saved = toRecord(came)
  const { provinces, value } = savedRegion(saved)
  return {
    ...saved, provinces, value,
    addressList: saved.addressList.map((one) => ({ ...one, provinces: regionOf(one).provinces })),
  }
})
/** It begins with the occupation "others". */
export const newForm = () => formOf({ ciOccupationType: '8' } as CustomerRecord)

/** Names and codes belong together: the old ones go with the old region. */
export const withRegion = (form: RecordForm, { province, city, area, provinceCode, cityCode, areaCode, provinces, value }: FormRegion) =>
  Object.assign(form, {
    provinces, value, ciProvince: province, ciCity: city, ciArea: area, ciProvinceCode: provinceCode, ciCityCode: cityCode, ciAreaCode: areaCode,
  })
export const withPlace = (one: Receiving, { province, city, area, provinceCode, cityCode, areaCode, provinces }: FormRegion): Receiving => ({
  ...one, provinces, cidProvince: province, cidCity: city, cidArea: area, cidProvinceCode: provinceCode, cidCityCode: cityCode, cidAreaCode: areaCode,
})
export const codeOf = (one: Receiving) => regionOf(one).value

export const newPlace = (): Receiving => ({
  provinces: '', cidArea: '', cidAreaCode: '', cidCity: '', cidCityCode: '', cidName: '', cidPhone: '', cidProvince: '', cidProvinceCode: '',
  cidType: '', cidAddress: '', cidTypeName: '',
})

/** The age bracket, from 1 to 6, of somebody born on this day. */
export function ageBracket(birthday: string, today: Date) {
  const born = parseDate(birthday) ?? today
  const hadBirthday = today.getMonth() > born.getMonth() || (today.getMonth() === born.getMonth() && today.getDate() >= born.getDate())
  const age = today.getFullYear() - born.getFullYear() - (hadBirthday ? 0 : 1)
  return 1 + [18, 25, 30, 40, 50].filter((from) => age >= from).length
}

/** Numbers may be typed in groups, and are kept so. */
export const typedInGroups = (phone: string) => (/^[\d\s]*$/.test(phone) ? phone : typedMobile(phone))
const isMobile = (phone: string) => checkMobile(bare(phone))

/** What keeps a record from being saved; "" for nothing. */
export function recordProblem(form: RecordForm): string {
  const problem =
    (!form.ciNickname.trim() && '请输入昵称') ||
    (!form.ciPhone && '请输入手机号') ||
    (!isMobile(form.ciPhone) && '请填写正确的手机号') ||
    regionProblem({ provinces: form.provinces, city: form.ciCity }) ||
    (!form.ciOccupationType && '请选择职业')
  if (problem) return problem
  const places = form.addressList.map((one, i) => {
    const missing = placeProblem(one)
    return missing && `收货地址${i + 1}的${missing}`
  })
  return places.find(Boolean) ?? ''
}
function placeProblem(one: Receiving) {
  if (!one.cidName.trim()) return '姓名不能为空'
  if (!one.cidPhone) return '手机号不能为空'
  if (!isMobile(one.cidPhone)) return '手机号不正确'
  if (!one.provinces) return '省市区不能为空'
  if (!one.cidCity) return '省市区缺少市'
  if (!one.cidAddress.trim()) return '详细地址不能为空'
  return one.cidType ? '' : '地址标签不能为空'
}
