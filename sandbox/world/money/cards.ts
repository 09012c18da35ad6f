import { room } from '..'
import { Refusal } from '../../server/answer'
import { dayOf } from '../calendar'
import { mainDistributor, people } from '../people'
import { picture } from '../pictures'

export interface BankCard {
  id: number
  peopleId: number
  bankName: string
  accountName: string
  accountBank: string
  accountBankNo: string
  bankNo: string
  bankCardType: string
  bankLogo: string
  bankColor: string
  /** "1": quick pay is open on it */
  bindStatus: '0' | '1'
  defaultReceiveFlag: 0 | 1
  /** bound to the balance wallet, for withdrawals */
  wallet: boolean
}

/** Banks by the first digits of their cards. A number that begins otherwise is a card all the same, of a bank unknown. */
const banks = {
  622848: { bankName: '中国农业银行', bankCardType: '储蓄卡', bankColor: '#009174', bankId: 103 },
  621483: { bankName: '招商银行', bankCardType: '储蓄卡', bankColor: '#C8102E', bankId: 308 },
  622202: { bankName: '中国工商银行', bankCardType: '储蓄卡', bankColor: '#C7000B', bankId: 102 },
  621700: { bankName: '中国建设银行', bankCardType: '储蓄卡', bankColor: '#0066B3', bankId: 105 },
  622630: { bankName: '华夏银行', bankCardType: '储蓄卡', bankColor: '#E60012', bankId: 304 },
  622588: { bankName: '招商银行', bankCardType: '信用卡', bankColor: '#C8102E', bankId: 308 },
}
const bare = (bankNo: string) => bankNo.replace(/\s/g, '')
/** One digit that was typed wrongly is found out, as banks do: every second one counts twice. */
const isMistyped = (number: string) =>
  [...number].reverse().reduce((sum, digit, i) => sum + (i % 2 ? [0, 2, 4, 6, 8, 1, 3, 5, 7, 9][Number(digit)]! : Number(digit)), 0) % 10 > 0
/** A number between these digits that a card can have. */
export const cardNumber = (begin: string, end: string) => Array.from('0123456789', (digit) => begin + digit + end).find((one) => !isMistyped(one))!
export function checkCard(bankNo: string) {
  if (!/^\d{15,19}$/.test(bare(bankNo)) || isMistyped(bare(bankNo))) throw new Refusal('E001', '银行卡号不正确，请逐位核对')
}
export function bankOf(bankNo: string) {
  const bank = banks[bare(bankNo).slice(0, 6) as unknown as keyof typeof banks] ?? undefined
  return bank && { ...bank, bankLogo: picture(`bank/${bank.bankName.replace('中国', '')[0]}${bank.bankColor.slice(1)}.png`) }
}

/** All members' bank cards, each once; the lists for paying, for payouts and for the wallet are views of them. */
export const cards = room((world) => {
  const all: BankCard[] = []
  const of = (peopleId: number) => all.filter((one) => one.peopleId === peopleId)

  function checked(peopleId: number, bankNo: string | undefined, own?: BankCard) {
    const number = bare(bankNo ?? '')
    checkCard(number)
    if (of(peopleId).some((one) => one !== own && one.bankNo === number)) throw new Refusal('E001', '该银行卡已添加')
    return number
  }
  function ofBank(number: string) {
    const { bankName, bankCardType, bankColor, bankLogo } = bankOf(number) ?? { bankName: '', bankCardType: '', bankColor: '', bankLogo: '' }
    return { bankNo: number, bankName, bankCardType, bankColor, bankLogo, accountBank: bankName, accountBankNo: number }
  }

  function add(peopleId: number, bankNo: string | undefined, more: Partial<BankCard> = {}): BankCard {
    const one: BankCard = {
      id: (all.at(-1)?.id ?? 0) + 1, peopleId, ...ofBank(checked(peopleId, bankNo)),
      accountName: people(world).get(peopleId).identity?.realName ?? '',
      bindStatus: '0', defaultReceiveFlag: 0, wallet: false, ...more,
    }
    all.push(one)
    return one
  }

  add(mainDistributor, '6228482320004417028', { defaultReceiveFlag: 1, wallet: true })
  add(mainDistributor, '6214837510008836', { bindStatus: '1' })
  add(10000004, '6222029202041701', { wallet: true })
  add(10000004, '6217005540000022115', { wallet: true })
  add(10000008, '9558804202107654', { accountBank: '北仓农村信用社' })
  // they, too, have withdrawn what they earned
  for (const peopleId of [10000003, 10000102, 10000104, 10000106, 10000112, 10000118, 10000119, 10000301])
    add(peopleId, cardNumber('6217001540', String(peopleId)), { wallet: true })

  return {
    of,
    add,
    /** another number brings its own bank */
    change(one: BankCard, bankNo: string | undefined, more: Partial<BankCard>) {
      const number = checked(one.peopleId, bankNo, one)
      Object.assign(one, number === one.bankNo ? {} : ofBank(number), more)
    },
    /** one card receives what is paid out, or none */
    receive(card: BankCard, on: boolean) {
      if (on) for (const one of of(card.peopleId)) one.defaultReceiveFlag = 0
      card.defaultReceiveFlag = on ? 1 : 0
    },
    /** refuses somebody else's card */
    get(peopleId: number, id: unknown) {
      const found = of(peopleId).find((one) => one.id === Number(id))
      if (!found) throw new Refusal('E001', '银行卡不存在')
      return found
    },
    remove: (one: BankCard) => void all.splice(all.indexOf(one), 1),
  }
})

const mostTries = 5

/** Pay passwords. Wrong ones are counted, and after five of a day none is right until the next. */
export const payPasswords = room((world) => {
  const known = new Map([[mainDistributor, '123456']])
  const wrong = new Map<string, number>()
  const today = (peopleId: number) => `${peopleId} ${dayOf(world.now())}`
  return {
    has: (peopleId: number) => known.has(peopleId),
    set(peopleId: number, password: string) {
      if (!/^\d{6}$/.test(password)) throw new Refusal('E001', '支付密码应为6位数字')
      known.set(peopleId, password)
    },
    /** "E010" tells how many wrong ones there were */
    check(peopleId: number, password: string | undefined) {
      const before = wrong.get(today(peopleId)) ?? 0
      if (before < mostTries && known.get(peopleId) === password) return void wrong.delete(today(peopleId))
      const count = Math.min(mostTries, before + 1)
      wrong.set(today(peopleId), count)
      throw new Refusal('E010', String(count))
    },
  }
})
