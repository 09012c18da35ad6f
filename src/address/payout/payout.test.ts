import { expect, test } from 'vitest'
import { toCard, type BankCard } from '@/wallet'
import { payoutAccount, payoutProblem } from './payout'

const card = (given: Partial<BankCard>) => toCard(given as BankCard)
const branch = card({ id: 1, bankName: '中国农业银行', bankNo: '6228480320004417028', accountBank: '中国农业银行余杭支行' })
const chosen = card({ id: 2, bankName: '招商银行', bankNo: '6214830510008836', accountBank: '招商银行杭州分行', accountBankNo: '308331012345' })

test.each([
  ['the default account, by the bank its card names', branch, undefined, { label: '中国农业银行(7028)', accountBank: '中国农业银行余杭支行', accountBankNo: branch.bankNo }],
  ['a chosen card goes before it', branch, chosen, { id: 2, label: '招商银行(8836)', accountBank: '招商银行', accountBankNo: '308331012345' }],
  ['a chosen card without a bank does not', branch, card({ id: 3, bankNo: '1' }), { id: 1 }],
])('%s', (_case, byDefault, card, account) => expect(payoutAccount(byDefault, card)).toMatchObject(account))

const proof = { realName: '林建国', idNo: '330106198001011234', phone: '13810000002', account: payoutAccount(undefined, chosen), front: 'photo', reverse: 'photo' }
test.each([
  [{}, ''],
  [{ idNo: '' }, '没有查到您的姓名和身份证号'],
  [{ phone: '1381000000' }, '请输入正确手机号'],
  [{ account: undefined }, '请完善收款账户信息'],
  [{ account: payoutAccount(branch) }, '该银行暂不支持，请重新选择'],
  [{ front: undefined, reverse: undefined }, '请上传身份证正面照'],
  [{ reverse: undefined }, '请上传身份证反面照'],
])('%j: %s', (change, problem) => expect(payoutProblem({ ...proof, ...change })).toBe(problem))
