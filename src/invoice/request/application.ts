import type { ReceivingAddress } from '@/address'
import { formRegion } from '@/address'
import { list } from '@/core/values/record'
import type { Application, BillType, GoodsChoice, InvoiceOrderRow, Selection, VatQualification } from '../api'
import { electronic, type Delivery, type Entries } from './entry'

function parsed<T>(text = ''): T[] {
  try {
    return list(JSON.parse(text) as T[])
  } catch {
    return []
  }
}

/** Which orders the form is about: its query says how they were chosen, and so does each of its fields. */
export function selectionOf(query: Partial<Record<string, string>>, chosen: InvoiceOrderRow[]): Selection {
  const { keyWord = '', selectedAll, orderNos = '', amountType, dateFrom = '', dateTo = '', hasTaxs } = query
  const goods = parsed<GoodsChoice>(query.goodsIdList)
  return {
    amountType: Number(amountType ?? 1),
    selectedAll: selectedAll === '2' ? 2 : '',
    orderNos,
    orderList: selectedAll === '2' ? [] : chosen,
    keyword: keyWord,
    dateFrom,
    dateTo,
    commitIds: parsed(query.commitIdList).join(),
    goodsIds: goods.map(({ goodsId }) => goodsId).join(),
    goodsNames: goods.map(({ goodsName }) => goodsName).join(),
    hasTax: hasTaxs === 'true' || (hasTaxs === 'false' ? false : ''),
  }
}

export const noDelivery = (): Delivery => ({ receiveName: '', receiveMobile: '', receiveAddressDetail: '', region: formRegion() })

/** The address that a qualification holds, where it is complete. */
export function deliveryOf(one?: VatQualification): Delivery | undefined {
  if (!one?.receiveName || !one.receiveMobile || !one.receiveAddress || !one.receiveAddressDetail) return undefined
  const { receiveName, receiveMobile, receiveAddress, receiveAddressDetail } = one
  return { receiveName, receiveMobile, receiveAddressDetail, region: { ...formRegion(one), provinces: receiveAddress } }
}
export const deliveryTo = ({ receiver, phone, address, ...region }: ReceivingAddress): Delivery =>
  ({ receiveName: receiver, receiveMobile: phone, receiveAddressDetail: address, region: formRegion(region) })

interface Form {
  entries: Entries
  selection: Selection
  taxamt: number | undefined
  qualification?: VatQualification
  delivery: Delivery
  member?: { peopleId: number; nickName: string }
}

/** What the server gets, to name the amount and to take the application. */
export function applicationOf(billType: BillType, { entries, selection, taxamt = undefined, qualification, delivery, member }: Form): Application {
  const common = { ...selection, billType, taxamt: taxamt ?? ('' as const), peopleId: member?.peopleId, nickName: member?.nickName }
  const { province, city, area, provinceCode, cityCode, areaCode, provinces, value } = delivery.region
  if (billType === 1) {
    const form = electronic(entries)
    return {
      ...common, ...form, companyTaxNo: form.companyTitleType === '2' ? '' : form.companyTaxNo,
      receiveName: '', province: '', city: '', area: '', provinceCode: '', cityCode: '', areaCode: '', receiveAddress: '', receiveAddressDetail: '',
    }
  }
  const { companyName = '', companyTaxNo = '', companyAddress = '', companyMobile = '', bankName = '', bankAccount = '', id } = qualification ?? {}
  const { receiveName, receiveMobile, receiveAddressDetail } = delivery
  return {
    ...common, companyTitleType: '1', companyName, companyTaxNo, companyAddress, companyMobile, bankName, bankAccount, entRemarks: entries.remarks,
    receiveEmail: '', receiveName, receiveMobile, receiveAddressDetail, receiveAddress: provinces.replaceAll('/', ''),
    province, city, area, provinceCode, cityCode, areaCode, value, qualificationId: id,
  }
}
