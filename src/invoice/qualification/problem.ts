import { traceOf } from '@/core/servers/unsettled'
import { firstProblem, hasSpecial, isBlank, isCompanyName, isPhone, noSpecial, taxNoChecks } from '../checks'
import type { VatQualification } from '../api'
import type { QualificationForm } from './api'

/** What keeps a qualification from being filed; "" for nothing. A number that was taken once keeps its length. */
export function qualificationProblem(form: QualificationForm, agreed: boolean, isChange: boolean): string {
  const { companyName, companyTaxNo, companyAddress, companyMobile, bankName, bankAccount, businessLicense, taxpayerCertificate } = form
  return firstProblem([
    [isBlank(companyName), noSpecial('公司名称')],
    [isBlank(companyAddress), noSpecial('注册地址')],
    [isBlank(bankName), noSpecial('开户银行')],
    [isBlank(bankAccount), noSpecial('开户账号')],
    [!companyName, '请填写公司名称'],
    [!isCompanyName(companyName) || hasSpecial(companyName), noSpecial('公司名称')],
    ...taxNoChecks(companyTaxNo, { anyLength: isChange }),
    [isChange && companyTaxNo.includes('—'), noSpecial('公司税号')],
    [!companyAddress, '请填写注册地址'],
    [!companyMobile, '请填写注册电话'],
    [!isPhone(companyMobile), '注册电话有误，请重填'],
    [!bankName, '请填写开户银行'],
    [!bankAccount, '请填写开户账号'],
    [!businessLicense, '请上传营业执照'],
    [!taxpayerCertificate, '请上传一般纳税人证明'],
    [!agreed, '请阅读增票资质确认书'],
  ])
}

/** Changes with whatever is filed, and tells nobody what that is. */
export const markOf = ({ companyName, companyTaxNo, companyAddress, companyMobile, bankName, bankAccount, businessLicense, taxpayerCertificate, auditStatus }: VatQualification) =>
  traceOf([companyName, companyTaxNo, companyAddress, companyMobile, bankName, bankAccount, businessLicense, taxpayerCertificate, auditStatus])
