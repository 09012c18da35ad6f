import { firstProblem, isBlank, isCompanyName, isEmail, isPhone, noSpecial, taxNoChecks } from '../checks'
import type { Delivery, Electronic, Entries } from './entry'

/** What keeps an electronic invoice from being asked for; "" for nothing. */
export const electronicProblem = ({ companyTitleType, companyName, companyTaxNo, receiveEmail, receiveMobile }: Electronic) =>
  firstProblem([
    [isBlank(companyName), noSpecial('公司名称')],
    [isBlank(receiveEmail), noSpecial('邮箱地址')],
    [!companyName, '请填写公司名称'],
    [!isCompanyName(companyName), noSpecial('公司名称')],
    ...(companyTitleType === '1' ? taxNoChecks(companyTaxNo) : []),
    [!receiveEmail, '请填写邮箱地址'],
    [!isEmail(receiveEmail), '请填写正确的邮箱地址'],
    [receiveMobile !== '' && !isPhone(receiveMobile), '联系电话有误，请重填'],
  ])

export const paperProblem = ({ receiveName, receiveMobile, receiveAddressDetail, region }: Delivery) =>
  firstProblem([
    [isBlank(receiveName), noSpecial('收票人')],
    [isBlank(receiveAddressDetail), noSpecial('详细地址')],
    [!receiveName, '请填写收票人'],
    [!receiveMobile, '请填写联系电话'],
    [!isPhone(receiveMobile), '联系电话有误，请重填'],
    [!region.provinces, '请选择省/市/区'],
    [!receiveAddressDetail, '请填写详细地址'],
  ])

export const detailsProblem = ({ companyAddress = '', companyMobile = '', bankName = '', bankAccount }: Entries['typed']) =>
  firstProblem([
    [isBlank(companyAddress), '输入注册地址不能为空格'],
    [isBlank(bankName), '输入开户银行不能为空格'],
    [isBlank(bankAccount ?? ''), '输入开户账号不能为空格'],
    [companyMobile !== '' && !isPhone(companyMobile), '联系电话有误，请重填'],
  ])
