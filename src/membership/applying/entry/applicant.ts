import { formRegion, idTypeName, type FormRegion, type Identity } from '@/address'
import { text } from '@/core/values/record'

/** Who applies for a membership, as far as it is known. */
export interface Applicant extends Identity {
  nickName: string
  /** account number in the messenger */
  weixinNo: string
  headImageUrl: string
  phone: string
  region: FormRegion
  address: string
  /** who brings them in */
  referenceId: string
}

const texts = ['nickName', 'weixinNo', 'headImageUrl', 'phone', 'realName', 'idType', 'idNo', 'address', 'referenceId'] as const

type Known = { [K in keyof Applicant | 'province' | 'city' | 'area' | 'provinceCode' | 'cityCode' | 'areaCode']?: unknown }

/** What a reply or an earlier visit says of the applicant; absent where it says nothing. */
export function knownOf(given: Known): Partial<Applicant> {
  const known: Partial<Applicant> = {}
  for (const key of texts) if (text(given[key])) known[key] = text(given[key])
  const { province, city, area, provinceCode, cityCode, areaCode } = given
  const region = formRegion({
    province: text(province), city: text(city), area: text(area),
    provinceCode: text(provinceCode), cityCode: text(cityCode), areaCode: text(areaCode),
  })
  if (region.city) known.region = region
  return known
}

/** What of a draft the applicant had typed, rather than the server filled in. */
export function typedEarlier(draft: Known & { typed?: string }): Partial<Applicant> {
  const typed = draft.typed?.split(',') ?? []
  return Object.fromEntries(Object.entries(knownOf(draft)).filter(([key]) => typed.includes(key)))
}

export const nobody = (): Applicant => ({
  nickName: '', weixinNo: '', headImageUrl: '', phone: '', realName: '', idType: '', idNo: '', region: formRegion(), address: '', referenceId: '',
})

/** The applicant as the server and the phone keep them: the region's parts stand beside the rest. */
export const flat = ({ region, ...rest }: Applicant) => ({ ...rest, idTypeName: idTypeName(rest.idType), ...region })
