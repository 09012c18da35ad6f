/** A company as every invoice screen lists it. */
export const companyRows = [
  ['公司名称', 'companyName'],
  ['公司税号', 'companyTaxNo'],
  ['注册地址', 'companyAddress'],
  ['注册电话', 'companyMobile'],
  ['开户银行', 'bankName'],
  ['开户账号', 'bankAccount'],
] as const
