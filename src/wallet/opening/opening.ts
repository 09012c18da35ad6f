import { sameId } from '@/core/values/record'
import type { User } from '@/core/servers/session'
import { checkMobile } from '@/core/values/text'
import type { BankCard, WalletHolder } from '../api'

/** A phone is enough for who has an identity card; everyone else needs a bank card. */
export const isByPhone = ({ idType }: Pick<WalletHolder, 'idType'>) => idType === 1

/** The card that was picked, if it is still there; where none was, the one that receives payouts. */
export const chooseCard = (cards: BankCard[], picked?: BankCard['id']) =>
  picked ? cards.find(({ id }) => sameId(id, picked)) : cards.filter((card) => card.defaultReceiveFlag).at(-1)

/** What has to be accepted: all but distributors may have a shop of their own. */
export const agreementsFor = (level: User['level'] | undefined) => [
  { name: '《个人信息授权协议》', route: 'licenseAgreement' },
  ...(level === 2 ? [] : [{ name: '《Velmo小店帮卖功能技术服务条款》', route: 'helpSellAgree' }]),
]

export interface Opening {
  holder: Pick<WalletHolder, 'realName' | 'idType' | 'idNo'>
  hasCard: boolean
  phone: string
  code: string
  agreed: boolean
  level: User['level'] | undefined
}

function ownerProblem({ holder, hasCard }: Opening) {
  if (!isByPhone(holder)) return hasCard ? '' : '请选择银行卡'
  return !holder.realName ? '请输入姓名' : holder.idNo ? '' : '请输入身份证号'
}
const phoneProblem = ({ holder, phone }: Opening) =>
  checkMobile(phone) ? '' : isByPhone(holder) ? '请输入正确手机号' : '请输入正确的银行预留手机号'

/** Why no code can be sent; "" where it can. */
export const codeProblem = (form: Opening) => ownerProblem(form) || phoneProblem(form)

/** Why the wallet can't be opened yet; "" where it can. */
export function openingProblem(form: Opening): string {
  const problem = ownerProblem(form) || (isByPhone(form.holder) && !form.phone ? '请输入手机号' : phoneProblem(form))
  if (problem) return problem
  if (!form.code) return '请输入验证码'
  return form.agreed ? '' : `请阅读并同意${agreementsFor(form.level).map(({ name }) => name).join('')}`
}
