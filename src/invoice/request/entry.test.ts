import { expect, test } from 'vitest'
import type { CompanyTitle } from '../api'
import { electronic, noEntries, withoutAccounts, withPick, withProposal, withTyped as type, type Entries } from './entry'

const title = (companyName: string, more: Partial<CompanyTitle> = {}): CompanyTitle => ({
  companyName, companyTaxNo: `${companyName}税号`, companyAddress: `${companyName}地址`, companyMobile: '0571-1', bankName: '农行', bankAccount: '62',
  receiveEmail: `${companyName}@a.cn`, receiveMobile: '139', companyTitleType: '1', ...more,
})
const known = withProposal(noEntries(), [title('甲')])
const again = (entries: Entries) => withProposal(withoutAccounts(entries), [title('乙'), title('甲')])

test.each<[string, Entries, Partial<CompanyTitle>]>([
  ['nothing known', noEntries(), { companyName: '', companyTitleType: '1' }],
  ['a known company', known, { companyName: '甲', companyTaxNo: '甲税号', bankAccount: '62', receiveEmail: '甲@a.cn' }],
  ['another name typed', type(known, { companyName: '甲乙' }), { companyTaxNo: '', companyAddress: '', bankAccount: '', receiveEmail: '甲@a.cn' }],
  ['another name typed, and its address', type(known, { companyName: '甲乙', companyAddress: '西湖路' }), { companyTaxNo: '', companyAddress: '西湖路', bankName: '' }],
  ['the known name typed again', type(known, { companyName: '甲' }), { companyTaxNo: '甲税号', companyAddress: '甲地址' }],
  ['for a person', type(known, { companyTitleType: '2' }), { companyName: '', companyAddress: '', bankAccount: '', receiveEmail: '甲@a.cn' }],
  ['a pick for a person', withPick(type(known, { companyTitleType: '2' }), title('乙')), { companyName: '乙', companyTaxNo: '' }],
  ['a proposal after the tax number was typed', withProposal(type(noEntries(), { companyTaxNo: '9133' }), [title('甲')]), { companyName: '', companyTaxNo: '9133' }],
  ['a proposal after the e-mail was typed', withProposal(type(noEntries(), { receiveEmail: 'b@b.cn' }), [title('甲')]), { companyName: '甲', receiveEmail: 'b@b.cn', receiveMobile: '139' }],
  ['a proposal after a pick', withProposal(withPick(known, title('乙')), [title('甲')]), { companyName: '乙', companyTaxNo: '乙税号' }],
  ['a pick after everything was typed', withPick(type(known, { companyName: '丙', companyTaxNo: '9133', receiveEmail: 'b@b.cn' }), title('乙')), { companyName: '乙', companyTaxNo: '乙税号', companyAddress: '乙地址', receiveEmail: 'b@b.cn' }],
  ['a pick that names no e-mail', withPick(known, title('乙', { receiveEmail: '' })), { companyName: '乙', receiveEmail: '甲@a.cn' }],
  ['a pick, loaded anew', again(withPick(known, title('甲'))), { companyName: '甲', bankAccount: '62' }],
  ['an account that was typed, loaded anew', again(type(known, { bankAccount: '88' })), { companyName: '甲', bankAccount: '' }],
])('%s', (_case, entries, expected) => expect(electronic(entries)).toMatchObject(expected))
