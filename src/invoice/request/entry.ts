import type { FormRegion } from '@/address'
import type { BillType, Company, CompanyTitle } from '../api'

/** What only some invoices need; it stands on a page of its own. */
export interface Details extends Pick<Company, 'companyAddress' | 'companyMobile' | 'bankName' | 'bankAccount'> {
  /** printed on the invoice */
  entRemarks: string
}

/** An electronic invoice's form. */
export interface Electronic extends Details, CompanyTitle {}

/** Where an invoice on paper goes. */
export interface Delivery {
  receiveName: string
  receiveMobile: string
  receiveAddressDetail: string
  region: FormRegion
}

/** A form as it came about: what the member typed, over the title that the server knows. */
export interface Entries {
  kind: BillType
  /** an account number is null where one was typed, and has to be typed again */
  typed: Partial<Omit<Electronic, 'bankAccount'>> & { bankAccount?: string | null }
  title?: CompanyTitle
  /** the member chose the title */
  picked?: boolean
  /** on paper */
  remarks: string
  /** set once the member has changed the address that the server knows */
  delivery?: Delivery
}
export const noEntries = (): Entries => ({ kind: 1, typed: {}, remarks: '' })

const companyKeys = ['companyTitleType', 'companyName', 'companyTaxNo', 'companyAddress', 'companyMobile', 'bankName', 'bankAccount'] as const

/**
 * What stands in the form. A known title is one company: under another name, or for a person, nothing of it is left but
 * where the invoice is sent.
 */
export function electronic({ typed, title }: Entries): Electronic {
  const companyTitleType = typed.companyTitleType ?? (title?.companyTitleType || '1')
  const isMeant = companyTitleType !== '2' || title?.companyTitleType === '2'
  const companyName = typed.companyName ?? ((isMeant && title?.companyName) || '')
  const known = companyTitleType === '1' && companyName === title?.companyName ? title : undefined
  const of = (key: 'companyTaxNo' | 'companyAddress' | 'companyMobile' | 'bankName' | 'bankAccount') => (typed[key] === undefined ? known?.[key] : typed[key]) ?? ''
  return {
    companyTitleType, companyName,
    companyTaxNo: of('companyTaxNo'), companyAddress: of('companyAddress'), companyMobile: of('companyMobile'),
    bankName: of('bankName'), bankAccount: of('bankAccount'),
    entRemarks: typed.entRemarks ?? '',
    receiveEmail: typed.receiveEmail ?? title?.receiveEmail ?? '',
    receiveMobile: typed.receiveMobile ?? title?.receiveMobile ?? '',
  }
}

export const withTyped = (entries: Entries, typed: Entries['typed']): Entries => ({ ...entries, typed: { ...entries.typed, ...typed } })

/** What may lie on the phone: account numbers don't. */
export const withoutAccounts = ({ typed, title, ...rest }: Entries): Entries => ({
  ...rest,
  typed: { ...typed, ...(typed.bankAccount && { bankAccount: null }) },
  title: title && { ...title, bankAccount: '' },
})

/** The member has begun with a company: no other is proposed. */
export const hasCompany = ({ picked, typed }: Entries) => picked === true || companyKeys.some((key) => typed[key] !== undefined)

/** The server proposes companies. The first is taken whole; where the member has one, only its account number comes back. */
export function withProposal(entries: Entries, titles: CompanyTitle[]): Entries {
  const { title } = entries
  if (!hasCompany(entries)) return { ...entries, title: titles[0] ?? title }
  const same = titles.find((one) => one.companyName === title?.companyName && one.companyTaxNo === title.companyTaxNo)
  return same ? { ...entries, title: { ...title!, bankAccount: same.bankAccount } } : entries
}

/** The member picks a company: nothing of the one before stays, but for where invoices went where it doesn't say. */
export function withPick(entries: Entries, title: CompanyTitle): Entries {
  const { entRemarks, receiveEmail, receiveMobile } = entries.typed
  const before = electronic(entries)
  // what is picked for no company belongs to none
  const companyTitleType = before.companyTitleType === '2' ? '2' : title.companyTitleType
  return {
    ...entries,
    typed: { companyTitleType: before.companyTitleType, entRemarks, receiveEmail, receiveMobile },
    title: { ...title, companyTitleType, receiveEmail: title.receiveEmail || before.receiveEmail, receiveMobile: title.receiveMobile || before.receiveMobile },
    picked: true,
  }
}
