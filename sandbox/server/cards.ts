import { createHash } from 'node:crypto'
import type { World } from '../world'
import { agreements } from '../world/agreements'
import { codes } from '../world/codes'
import { bankOf, cardNumber, cards, checkCard, payPasswords, type BankCard } from '../world/money/cards'
import { people } from '../world/people'
import { isSameNumber } from '../world/people/identity'
import { Refusal, type Answers, type Ask } from './answer'

/** What the forms for cards send. */
interface CardForm {
  id?: string | number
  payerAcctName: string
  payerAcctNo: string
  payerCertNo: string
  payerPhone: string
  accountBank: string
  aurhMsg: string
  txnNo: string
  pass: string
  defaultReceiveFlag: string
}
const form = ({ body }: Ask) => (body ?? {}) as Partial<CardForm>

function holderOf(world: World, peopleId: number) {
  const { identity, phone } = people(world).get(peopleId)
  return { realName: identity?.realName ?? '', idNo: identity?.idNo ?? '', idType: identity ? `0${identity.idType}` : '', phone }
}
function checkHolder({ world, peopleId }: Ask, realName?: string, idNo?: string) {
  const holder = holderOf(world, peopleId)
  if (!idNo || holder.realName !== realName || !isSameNumber(holder.idNo, idNo)) throw new Refusal('E001', '姓名与身份证号不一致')
}

/** Adds a card; one that the member has already only gets the new use. */
function addCard(ask: Ask, use: Partial<BankCard>) {
  const { payerAcctNo, payerAcctName, defaultReceiveFlag } = form(ask)
  if (!payerAcctName) throw new Refusal('E001', '请填写持卡人姓名')
  const all = cards(ask.world)
  const known = all.of(ask.peopleId).find((one) => one.bankNo === payerAcctNo && Object.entries(use).some(([key, value]) => one[key as keyof BankCard] !== value))
  const card = known ? Object.assign(known, use) : all.add(ask.peopleId, payerAcctNo, { accountName: payerAcctName, ...use })
  if (defaultReceiveFlag === '1') all.receive(card, true)
  return card
}

export const cardCalls: Answers = {
  'GET /api/bank/cardList': ({ world, peopleId, query }) =>
    cards(world).of(peopleId).filter((one) => !query.bindStatus || one.bindStatus === query.bindStatus),
  'GET /api/bank/personal/cardList': ({ world, peopleId }) => cards(world).of(peopleId).filter((one) => one.bindStatus === '0'),
  // another server, which writes its ids as text; money goes to the first, unless the member picks another
  'GET /api/bank/yst/cardList': ({ world, peopleId }) =>
    cards(world).of(peopleId).filter((one) => one.wallet).sort((a, b) => b.defaultReceiveFlag - a.defaultReceiveFlag).map((one) => ({ ...one, id: String(one.id) })),
  'GET /api/bank/defaultAcc': ({ world, peopleId }) => cards(world).of(peopleId).find((one) => one.defaultReceiveFlag) ?? null,
  'GET /api/bank/getUserInfo': ({ world, peopleId }) => holderOf(world, peopleId),

  'GET /api/bank/getCardInfo'({ world, peopleId, query }) {
    checkCard(query.acctNo ?? '')
    const bank = bankOf(query.acctNo ?? '')
    if (!bank) throw new Refusal('E001', '未识别到该卡号所属的银行')
    return { ...bank, idType: holderOf(world, peopleId).idType }
  },
  // nobody reads the picture here: each shows a card of its own, always the same
  'POST /api/bank/scan'({ body }) {
    const { img } = body as { img?: string }
    if (!img) throw new Refusal('E001', '未识别到银行卡，请重新拍摄')
    const digits = createHash('sha256').update(img).digest('hex').replace(/\D/g, '').padEnd(12, '0')
    const bankNo = cardNumber('622848', digits.slice(0, 12))
    return { bankNo, ...bankOf(bankNo) }
  },

  'POST /api/bank/bindPersonalCard'(ask) {
    const card = addCard(ask, {})
    const { wallet, identity } = people(ask.world).get(ask.peopleId)
    // the own wallet pays out to every card of the same person
    card.wallet = wallet === 3 && card.accountName === identity?.realName
  },
  'POST /api/bank/yst/applyBindCard': (ask) => addCard(ask, { wallet: true }),
  'POST /api/bank/accountBank'(ask) {
    const { id, payerAcctName, payerAcctNo, accountBank, defaultReceiveFlag } = form(ask)
    const all = cards(ask.world)
    const card = all.get(ask.peopleId, id)
    if (!payerAcctName) throw new Refusal('E001', '请填写持卡人姓名')
    // the wallet pays out to nobody else
    if (card.wallet && payerAcctName !== holderOf(ask.world, ask.peopleId).realName) throw new Refusal('E001', '持卡人须与实名认证一致')
    if (card.bindStatus === '1' && card.bankNo !== payerAcctNo) throw new Refusal('E001', '快捷支付银行卡不可修改卡号')
    all.change(card, payerAcctNo, { accountName: payerAcctName, accountBank })
    all.receive(card, defaultReceiveFlag === '1')
  },
  'POST /api/bank/unbindAcct'(ask) {
    const { id, pass } = form(ask)
    const card = cards(ask.world).get(ask.peopleId, id)
    if (card.bindStatus === '1') payPasswords(ask.world).check(ask.peopleId, pass)
    cards(ask.world).remove(card)
  },

  'GET /api/bank/passStatus': ({ world, peopleId }) => payPasswords(world).has(peopleId),
  'POST /api/bank/readyBindCard'(ask) {
    const { payerAcctName, payerAcctNo, payerCertNo, payerPhone = '' } = form(ask)
    checkHolder(ask, payerAcctName, payerCertNo)
    const bank = bankOf(payerAcctNo ?? '')
    if (!bank) throw new Refusal('E001', '该银行暂不支持快捷支付')
    if (bank.bankCardType === '信用卡') throw new Refusal('E001', '不支持信用卡开通快捷支付')
    return { txnNo: codes(ask.world).send(`bindCard ${payerAcctNo}`, payerPhone) }
  },
  'POST /api/bank/bindCard'(ask) {
    const { world, peopleId } = ask
    const { payerAcctName, payerAcctNo, payerCertNo, payerPhone = '', aurhMsg, txnNo = '', pass } = form(ask)
    checkHolder(ask, payerAcctName, payerCertNo)
    if (people(world).get(peopleId).level !== 2) throw new Refusal('E001', '仅经销商可开通快捷支付')
    if (!agreements(world).has(peopleId, 8)) throw new Refusal('E001', '请先签订快捷支付协议')
    const passwords = payPasswords(world)
    if (!passwords.has(peopleId) && !/^\d{6}$/.test(pass ?? '')) throw new Refusal('E001', '支付密码应为6位数字')
    codes(world).use(`bindCard ${payerAcctNo}`, payerPhone, aurhMsg, txnNo)
    addCard(ask, { bindStatus: '1' })
    if (!passwords.has(peopleId)) passwords.set(peopleId, pass!)
  },

  'POST /api/bank/validateIdNo'(ask) {
    const { realName, idNo } = ask.body as { realName?: string; idNo?: string }
    checkHolder(ask, realName, idNo)
  },
  'POST /api/bank/resetPass'({ world, peopleId, body }) {
    const { type, phone = '', aurhMsg, pass = '' } = body as { type: number; phone?: string; aurhMsg?: string; pass?: string }
    if (phone !== people(world).get(peopleId).phone) throw new Refusal('E001', '手机号与预留手机号不一致')
    if (type === 1) return void codes(world).send('payPassword', phone)
    codes(world).check('payPassword', phone, aurhMsg)
    if (type !== 3) return
    payPasswords(world).set(peopleId, pass)
    codes(world).use('payPassword', phone, aurhMsg)
  },
}
