import type { User } from '../../../src/core/session'
import type { World } from '..'
import { cards } from '../money/cards'
import { ledger } from '../money/ledger'
import { people } from '.'

/** The member's own record as the personal-centre call gives it; every screen decides by it what to show. */
export function userRecord(world: World, peopleId: number): User {
  const one = people(world).get(peopleId)
  const { nickName, headImageUrl, phone, weixinNo, openId, subId, level, parentId, payFlag } = one
  const { applyTime, memberDeadline, applyStatus, applyId, parentIdApply, presetEntryType } = one
  const { toApply, toPayApply, toBind, toPromise, toAgreement, toConfirmAgreement, toPay, toInfo, toFundTrusteeship } = one.steps
  return {
    peopleId, subId, nickName, headImageUrl, phone, weixinNo, openId, level, parentId, payFlag,
    applyTime, memberDeadline, applyStatus, applyId, parentIdApply, presetEntryType,
    toApply: !!toApply, toPayApply: !!toPayApply, toBind: !!toBind, toPromise: !!toPromise, toAgreement: !!toAgreement,
    toConfirmAgreement: !!toConfirmAgreement, toPay: !!toPay, toInfo: !!toInfo, toFundTrusteeship: !!toFundTrusteeship,
    bindReceiving: one.receiving !== null,
    bandAccount: cards(world).of(one.peopleId).length > 0,
    buriedPointFlag: one.buriedPointFlag,
    fruitConsultant: one.fruitConsultant,
    starBalance: ledger(world).balance(peopleId, 'stars'),
    pioneerOfficer: false,
    pioneerOfficerStatus: 0,
  }
}
