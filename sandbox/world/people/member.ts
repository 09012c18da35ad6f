import { portrait } from '../pictures'
import { identityOf } from './identity'

/** 1 platform, 2 distributor, 3 shopkeeper */
export type Level = 1 | 2 | 3

export interface Identity {
  realName: string
  /** 1 identity card, 2 Hong Kong and Macau permit, 3 Taiwan permit, 4 passport */
  idType: number
  idNo: string
}

export interface Address {
  id: number
  receiver: string
  phone: string
  province: string
  city: string
  area: string
  provinceCode: string
  cityCode: string
  areaCode: string
  address: string
}

/** What still stands between a member and the app; absent flags are false. */
export interface PendingSteps {
  toBind?: boolean
  toPromise?: boolean
  toAgreement?: boolean
  toConfirmAgreement?: boolean
  toPay?: boolean
  toInfo?: boolean
  toFundTrusteeship?: boolean
}

export interface Member {
  peopleId: number
  nickName: string
  /** what their shop was called at first */
  openedAs: string
  headImageUrl: string
  /** "" while none is bound */
  phone: string
  /** account number in the messenger; "" while unknown */
  weixinNo: string
  openId: string
  /** null without a membership */
  level: Level | null
  /** whose member they are: orders go up to this one. 0 for the platform's root account */
  parentId: number
  /** who brought them in, often somebody else than the parent */
  referrerId: number | null
  /** set on a sub-account */
  subId: string | null
  applyTime: string
  /** end of the year card; set for interns */
  memberDeadline: string | null
  /** 1: pays own orders and those that reach them; 0: submits them to the parent */
  payFlag: 0 | 1
  /** whose shopkeeper they were until they became a distributor */
  rose: { from: number; time: string } | null
  /** when they left the platform, and what they were until then */
  left: { time: string; level: Level | null } | null
  isPromoteApply: boolean
  isPromotePayApply: boolean
  buriedPointFlag: boolean
  fruitConsultant: boolean
  steps: PendingSteps
  identity: Identity | null
  /** balance wallet: 0 none, 1 begun, 2 contract to sign, 3 open */
  wallet: 0 | 1 | 2 | 3
  /** the phone that the wallet sends its codes to; "" while none is bound */
  walletPhone: string
  alipay: boolean
  /** goods lists show the price of the member's level */
  showLevelPrice: boolean
  /** may be recommended to new buyers */
  recommended: boolean
  receiving: Address | null
  /** what is special about them, for whoever looks for a member to sign in as */
  special: string
}

const two = (number: number) => String(number).padStart(2, '0')
/** Some day of 2023; nobody has a reason to join with others. */
const joined = (id: number) => `2023-${two(1 + (id % 12))}-${two(1 + ((id * 11) % 28))} ${two(9 + ((id * 5) % 12))}:${two((id * 17) % 60)}:${two((id * 23) % 60)}`

/** A member with nothing special about them: a regular shopkeeper who has finished every step. */
export function member(peopleId: number, nickName: string, given: Partial<Member> = {}): Member {
  return {
    peopleId,
    nickName,
    openedAs: nickName,
    headImageUrl: portrait(given.identity?.realName ?? nickName, peopleId),
    phone: `138${peopleId}`,
    weixinNo: `velmo_${peopleId}`,
    openId: `open-${peopleId}`,
    level: 3,
    parentId: 10000002,
    referrerId: 10000002,
    subId: null,
    applyTime: joined(peopleId),
    memberDeadline: null,
    payFlag: 0,
    rose: null,
    left: null,
    isPromoteApply: false,
    isPromotePayApply: false,
    buriedPointFlag: true,
    fruitConsultant: false,
    steps: {},
    identity: identityOf(nickName, peopleId),
    wallet: 3,
    walletPhone: given.phone ?? `138${peopleId}`,
    alipay: false,
    showLevelPrice: true,
    recommended: true,
    receiving: null,
    special: '',
    ...given,
  }
}
