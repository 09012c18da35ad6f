import type { WalletHolder } from '../../src/wallet/api'
import type { Sent } from '../../src/core/values/record'
import type { WalletHome } from '../../src/wallet/home/api'
import type { Movement, MovementDetail, Unsettled, UnsettledDetail } from '../../src/wallet/statement/api'
import { room, type World } from '../world'
import { toMinute } from '../world/calendar'
import { codes } from '../world/codes'
import { awaited, cards, debtOf, drawUpContract, isSigned, ledger, movements, placeWithdrawal, signContract, sum } from '../world/money'
import { people } from '../world/people'
import { page, Refusal, visitor, type Answers, type Ask } from './answer'

const contractPage = (ask: Ask, phone?: string) =>
  `${new URL(ask.context.req.url).origin}/servers/institution/contract?number=${drawUpContract(ask.world, ask.peopleId, phone)}`

/** What leaves the wallet for good is told without its sign. */
const told = ({ type, amount }: { type: number; amount: number }) => ([0, 1, 6].includes(type) ? Math.abs(amount) : amount)

const within = ({ dateStart = '', dateEnd = '9' }: Ask['query']) => ({ time }: { time: string }) =>
  time >= dateStart && time.slice(0, 10) <= dateEnd

function findMine<T extends { id: number }>(rows: T[], id: string | undefined): T {
  const found = rows.find((one) => one.id === Number(id))
  if (!found) throw new Refusal('E001', '明细不存在')
  return found
}

/** Cards that wallets are to be opened with, by the number of the code that was sent. */
const cardsProposed = room(() => new Map<string, { phone: string; cardNo: string | undefined }>())

function bindWalletPhone(world: World, peopleId: number, phone: string) {
  const one = people(world).get(peopleId)
  if (one.wallet !== 3) throw new Refusal('E001', '请先开通余额钱包')
  one.walletPhone = phone
}
const bare = (phone = '') => phone.replace(/\s/g, '')

export const balanceWallet: Answers = {
  'GET /api/user/userInfo': ({ world, peopleId }): Partial<Sent<WalletHolder>> => {
    const { identity, phone, wallet, walletPhone } = people(world).get(peopleId)
    const mine = cards(world).of(peopleId)
    return { ...identity, phone: wallet === 3 ? walletPhone : phone, cardNo: (mine.find((one) => one.wallet) ?? mine[0])?.bankNo ?? null }
  },
  'GET /api/yst/queryBalanceNew': ({ world, peopleId }): Sent<WalletHome> => ({
    unSettleAmount: ledger(world).unsettled(peopleId), allAmount: ledger(world).balance(peopleId, 'wallet'), phone: people(world).get(peopleId).walletPhone,
  }),
  'GET /api/myBill/profitSharing/arrearsStatus': ({ world, peopleId }) => debtOf(world, peopleId).paymentAmount > 0,

  // opening: a phone proves who has an identity card, a bank card who hasn't
  'POST /api/user/yst/sendVer': ({ world, query, body }) =>
    void codes(world).send('wallet phone', query.phone ?? (body as { phone?: string } | undefined)?.phone ?? ''),
  'POST /api/user/yst/signContract'(ask) {
    const { phone, verCode } = (ask.body ?? {}) as { phone?: string; verCode?: string }
    if (phone) codes(ask.world).use('wallet phone', phone, verCode)
    else if (people(ask.world).get(ask.peopleId).wallet !== 2) throw new Refusal('E001', '当前无需签约')
    return contractPage(ask, phone)
  },
  'POST /api/user/yst/applyBindBankCardAndCreateMember': ({ world, peopleId, body }) => {
    const { phone = '', cardNo } = body as { phone?: string; cardNo?: string }
    if (!cards(world).of(peopleId).some((one) => one.bankNo === cardNo)) throw new Refusal('E001', '银行卡不存在')
    const number = codes(world).send(`wallet card ${peopleId}`, phone)
    cardsProposed(world).set(number, { phone, cardNo })
    return number
  },
  'POST /api/user/yst/bindBankCardAndCreateMember'(ask) {
    const { tranceNum = '', verCode } = ask.body as { tranceNum?: string; verCode?: string }
    const { phone = '', cardNo } = cardsProposed(ask.world).get(tranceNum) ?? {}
    codes(ask.world).use(`wallet card ${ask.peopleId}`, phone, verCode, tranceNum)
    cards(ask.world).of(ask.peopleId).find((one) => one.bankNo === cardNo)!.wallet = true
    return contractPage(ask, phone)
  },
  // the institution's own page; afterwards it leads back into the app, also for who comes upon it on their way back
  'GET institution/contract': visitor(({ world, context, query }) => isSigned(world, query.number ?? '') ? context.redirect('/#/signSuccess?code=0000') : context.html(`<!doctype html><html lang="zh"><meta name="viewport" content="width=device-width">
    <title>支付账户服务协议</title><style>body{margin:0;padding:24px;font:16px/1.6 sans-serif}a{display:block;margin-top:16px;padding:12px;border:1px solid #1a5fb4;border-radius:6px;color:#1a5fb4;text-align:center;text-decoration:none}a+a{border-color:#999;color:#555}</style>
    <h1>支付账户服务协议</h1><p>签约后即可使用余额钱包收款、付款和提现。</p>
    <a href="sign?number=${encodeURIComponent(query.number ?? '')}">同意并签约</a><a href="sign">暂不签约</a></html>`)),
  'GET institution/sign': visitor(({ world, context, query }) =>
    context.redirect(`/#/signSuccess?code=${query.number && signContract(world, query.number) ? '0000' : '9999'}`)),

  // the phone that codes go to
  'POST /api/user/yst/addPhone'({ world, peopleId, query }) {
    codes(world).use('wallet phone', query.phone ?? '', query.verCode)
    bindWalletPhone(world, peopleId, bare(query.phone))
  },
  'POST /api/user/yst/sendVer/unbindApply': ({ world, peopleId }) => void codes(world).send('wallet release', people(world).get(peopleId).walletPhone),
  'POST /api/user/yst/sendVer/unbind'({ world, peopleId, query }) {
    codes(world).use('wallet release', people(world).get(peopleId).walletPhone, query.verCode)
    bindWalletPhone(world, peopleId, '')
  },
  'POST /api/user/yst/bankCardChangeBindPhone': ({ world, peopleId, query }) => {
    if (!cards(world).of(peopleId).some((one) => one.bankNo === bare(query.cardNo))) throw new Refusal('E001', '银行卡不属于本人')
    return codes(world).send(`card phone ${bare(query.cardNo)}`, query.phone ?? '')
  },
  'POST /api/user/yst/verifyBankCardChangeBindPhone'({ world, peopleId, query }) {
    if (query.realName !== people(world).get(peopleId).identity?.realName) throw new Refusal('E001', '姓名与开户信息不一致')
    codes(world).use(`card phone ${bare(query.cardNo)}`, query.phone ?? '', query.verCode, query.tranceNum)
    bindWalletPhone(world, peopleId, bare(query.phone))
  },

  'POST /api/yst/withdrawApply': ({ world, peopleId, body }) => {
    const { amount, bankCardNo } = body as { amount: number | string; bankCardNo: string }
    const { bizOrderNo } = placeWithdrawal(world, peopleId, Number(amount), bankCardNo)
    return { bizOrderNo }
  },

  'GET /api/yst/queryInExpDetailNew': ({ world, peopleId, query }) => {
    const found = movements(world, peopleId).filter(within(query)).filter((one) => !query.detailTypes || one.type === Number(query.detailTypes))
    const total = (sign: 1 | -1) => Math.abs(sum(...found.map(({ amount }) => (amount * sign > 0 ? amount : 0))))
    const rows = page(found, query).map((one): Sent<Movement> => ({ id: one.id, detailType: String(one.type), dealTime: toMinute(one.time), amount: told(one).toFixed(2) }))
    return { list: rows, totalIncome: total(1), totalDisburse: total(-1) }
  },
  'GET /api/yst/queryInExpDetail/details': ({ world, peopleId, query }): Partial<Sent<MovementDetail>> => {
    const one = findMine(movements(world, peopleId), query.id)
    const [isTrade, isRefund] = [one.type > 1, one.type === 4 || one.type === 5]
    return {
      detailType: one.type, amount: String(told(one)), balance: String(one.balance), dealTime: one.time,
      ...(isTrade && { paidTime: one.paidTime, goodsName: one.goodsName, orderNo: one.orderNo, paidPeople: one.payer }),
      ...(isRefund && { refundTime: one.bookedTime, receiver: one.payer }),
    }
  },
  'GET /api/yst/queryUnSettleDetail': ({ world, peopleId, query }) => {
    const found = awaited(world, peopleId).filter(within(query)).filter(({ trade }) => !query.orderType || (query.orderType === '1') === (trade === 'team'))
    const rows = page(found, query).map(({ id, goodsName, time, amount }): Sent<Unsettled> => ({ id, goodsName, paidTime: time, amount }))
    return { list: rows, settleAmount: sum(...found.map(({ amount }) => amount)) }
  },
  'GET /api/yst/queryUnSettleDetail/details': ({ world, peopleId, query }): Sent<UnsettledDetail> => {
    const { goodsName, amount, orderNo, time, settleTime, trade, payer } = findMine(awaited(world, peopleId), query.id)
    return { goodsName, amount: String(amount), orderNo, paidTime: time, settleTime, orderType: trade === 'team' ? 1 : 2, paidPeople: payer }
  },
}
