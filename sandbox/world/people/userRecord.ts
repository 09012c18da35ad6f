import type { User } from '../../../src/core/servers/session'
import type { World } from '..'
import { applications, isWithApplicant } from '../applications'
import { cards } from '../money/cards'
import { starsOf } from '../money/ledger'
import { people } from '.'

/** The member's own record as the personal-centre call gives it; every screen decides by it what to show. */
export function userRecord(world: World, peopleId: number): User {
  const one = people(world).get(peopleId)
  const { nickName, headImageUrl, phone, weixinNo, openId, subId, level, parentId, payFlag } = one
  const { applyTime, memberDeadline, referrerId } = one
  const applying = applications(world).open(peopleId)
  const isBegun = !applying || isWithApplicant(applying)
  const { toBind, toPromise, toAgreement, toConfirmAgreement, toPay, toInfo, toFundTrusteeship } = one.steps
  return {
    peopleId, subId, nickName, headImageUrl, phone, weixinNo, openId, level, parentId, payFlag,
    applyTime, memberDeadline, referenceId: referrerId ? String(referrerId) : null,
    applyStatus: isBegun ? null : applying.entryType === 8 ? 2 : 5,
    applyId: applying?.id ?? null, parentIdApply: applying?.parentId || null, presetEntryType: applying?.presetEntryType ?? null,
    toApply: Boolean(applying), toPayApply: applying?.presetEntryType === 7, toBind: !!toBind, toPromise: !!toPromise, toAgreement: !!toAgreement,
    toConfirmAgreement: !!toConfirmAgreement, toPay: !!toPay, toInfo: !!toInfo, toFundTrusteeship: !!toFundTrusteeship,
    bindReceiving: one.receiving !== null,
    bandAccount: cards(world).of(one.peopleId).length > 0,
    buriedPointFlag: one.buriedPointFlag,
    fruitConsultant: one.fruitConsultant,
    starBalance: starsOf(world, peopleId),
    pioneerOfficer: false,
    pioneerOfficerStatus: 0,
  }
}
