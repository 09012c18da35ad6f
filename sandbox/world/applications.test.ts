import { expect, test } from 'vitest'
import type { Ask } from '../server/answer'
import { applicationCalls } from '../server/applications'
import { approvalCalls } from '../server/approvals'
import { createWorld, passTo } from '.'
import { applications } from './applications'
import { contacts } from './contacts'
import { homes } from './homes'
import { messages } from './messages'
import { letDaysPass } from './days'
import { orders } from './orders'
import { people } from './people'
import { standing } from './people/standing'
import { subAccounts } from './people/subAccounts'
import { promotion } from './promotion'

const [referrer, applicant] = [10000002, 10000038]

test('who is not vouched for by the day that the referrer was told may fill in the form again', () => {
  const world = createWorld()
  const { before, vouch, toFillIn, of } = applications(world)
  const waiting = () => before(referrer).some((one) => one.peopleId === applicant)
  expect(waiting()).toBe(true)
  expect(() => toFillIn(applicant)).toThrow('请勿重复提交')
  passTo(world, '2025-06-22 09:41:00')
  expect(waiting()).toBe(false)
  expect(() => vouch(of(applicant)!, ['a.png'])).toThrow('无需审核')
  expect(toFillIn(applicant).remarks).toBe('推荐人超时未审核')
})

test('whoever applies is answered by others, and opens the shop themselves; whoever has to answer them has four days for it', () => {
  for (const [played, state] of [[applicant, 'passed'], [10000003, 'joined'], [referrer, 'late']] as const) {
    const world = createWorld()
    letDaysPass(world, '2025-07-02 09:41:00', played)
    expect(applications(world).of(applicant)!.state, `${played} is played`).toBe(state)
  }
})

test('whoever is above a member reads the address that the member has given', () => {
  const world = createWorld()
  homes(world).set(10000003, { ...homes(world).get(applicant)!, address: '文一路1号' })
  expect(standing(world).of([people(world).get(10000003)])[0]!.address).toContain('文一路1号')
})

test('a distributor reads what a shopkeeper has changed, but for what they noted themselves', () => {
  const world = createWorld()
  const record = () => contacts(world).seenBy(referrer, 2).find((one) => one.peopleId === 10000004)!
  record().phone = '13700001111'
  Object.assign(people(world).get(10000004), { nickName: '周记鲜果', phone: '13900002222' })
  expect(record()).toMatchObject({ nickname: '周记鲜果', phone: '13700001111' })
})

test('until somebody has sent a form the latest code counts, and what it promised', () => {
  const world = createWorld()
  const { invite, of, file, join } = applications(world)
  const { peopleId } = people(world).newcomer('13700137002')
  const comesBy = (by: number, way: number) => invite(peopleId, people(world).get(by), way)
  comesBy(10000003, 10)
  comesBy(10000004, 8)
  expect(of(peopleId)).toMatchObject({ presetEntryType: 8, byDeposit: false })
  expect(people(world).get(peopleId).referrerId).toBe(10000004)
  file(of(peopleId)!)
  // who has to vouch for them hears of it
  expect(messages(world).notificationsFor(10000004).map((one) => one.title)).toContain('新的掌柜申请')
  comesBy(10000003, 10)
  expect(of(peopleId)).toMatchObject({ presetEntryType: 8, state: 'filed' })
  join(of(peopleId)!, '2025-06-18 10:00:00')
  expect(people(world).get(peopleId).memberDeadline).toBe('2025-09-18 23:59:59')
  passTo(world, '2025-06-18 12:00:00')
  expect(messages(world).notificationsFor(peopleId).find((one) => one.title === '入驻申请已通过')?.summary).toContain('9月18日前提交转正申请')
})

test('whoever orders enough in a member\'s shop after a refusal needs not pay to join', () => {
  const world = createWorld()
  const { invite, of, file, refuse } = applications(world)
  const { peopleId } = people(world).newcomer('13700137003')
  const host = people(world).get(referrer)
  invite(peopleId, host, 10)
  file(of(peopleId)!, { entryType: 5 })
  refuse(of(peopleId)!, '照片不清楚')
  expect(of(peopleId)!.byDeposit).toBe(true)
  invite(peopleId, host, 7)
  expect(of(peopleId)).toMatchObject({ presetEntryType: 7, remarks: '照片不清楚' })
})

test('whoever asks to be a sub-account hears what came of it, and the member who is asked hears of them', () => {
  const world = createWorld()
  const { peopleId } = people(world).newcomer('13700137004')
  const heard = (who: number) => messages(world).notificationsFor(who).map((one) => one.title).filter((title) => title.includes('子账号'))
  const { apply, accept, remove } = subAccounts(world)
  apply(referrer, peopleId)
  expect(heard(referrer)).toEqual(['新的子账号申请'])
  remove(referrer, peopleId)
  expect(heard(peopleId)).toEqual(['子账号申请未通过'])
  apply(10000008, peopleId)
  apply(referrer, peopleId)
  accept(referrer, peopleId)
  expect(subAccounts(world).of(10000008)).toEqual([])
  passTo(world, '2025-06-18 12:00:00')
  expect(heard(peopleId)).toEqual(['子账号申请已通过'])
  remove(referrer, peopleId)
  expect(heard(peopleId)).toContain('子账号已解除')
  const ids = messages(world).notificationsFor(peopleId).map((one) => one.id)
  expect(new Set(ids).size).toBe(ids.length)
})

test('who joins before anybody has looked at orders has sold nothing yet', () => {
  const world = createWorld()
  applications(world).join(applications(world).of(10000013)!)
  expect(orders(world).all().filter((one) => one.chain.includes(10000013))).toEqual([])
  expect(standing(world).of([people(world).get(10000013)])[0]).toMatchObject({ sales: 0, activeDays: null })
})

test('who begins as a distributor sends one application, and is never on trial', () => {
  const world = createWorld()
  const [distributor, staff] = [10000015, 10000001]
  const ask = (body = {}) => ({ world, peopleId: staff, query: { keyword: String(distributor) }, body }) as unknown as Ask
  const rows = () => approvalCalls['GET /api/peopleApply/list']!(ask()) as { id: string; auditStatus: number }[]
  const apply = () => {
    applications(world).file(applications(world).toFillIn(distributor))
    promotion(world).applyFromOutside(distributor)
  }
  apply()
  expect(rows()).toMatchObject([{ auditStatus: 0 }])
  approvalCalls['POST /api/peopleApply/refuse']!(ask({ id: rows()[0]!.id, refuseReason: '截图不清楚' }))
  expect(applications(world).of(distributor)).toMatchObject({ state: 'refused', remarks: '截图不清楚' })
  apply()
  letDaysPass(world, '2025-07-25 09:41:00', distributor)
  expect(rows()).toMatchObject([{ auditStatus: 1 }])
  expect(people(world).get(distributor)).toMatchObject({ level: 2, isPromoteApply: false, applyTime: '2025-06-19 09:10:00' })
  expect(messages(world).notificationsFor(distributor).map((one) => one.title)).toContain('入驻申请已通过')
})

test('whose trial pictures are sent back hears why and until when, and may begin another trial; who gives up may not', async () => {
  const world = createWorld()
  const { invite, of, join, refuse, cancel } = applications(world)
  const { peopleId } = people(world).newcomer('13700137005')
  const comes = () => invite(peopleId, people(world).get(referrer), 1)
  const newest = () => messages(world).notificationsFor(peopleId)[0]
  const begins = async () => applicationCalls['POST /api/peopleApply/promote']!({ world, peopleId, body: {} } as unknown as Ask)
  comes()
  join(Object.assign(of(peopleId)!, { entryType: 6 }))
  passTo(world, '2025-06-20 09:41:00')
  of(peopleId)!.trial.auditStatus = 1
  refuse(of(peopleId)!, '图片不清晰', true)
  expect(newest()).toMatchObject({ title: '推广图片未通过', summary: expect.stringMatching(/图片不清晰。请在7月18日前/) as string })
  letDaysPass(world, '2025-07-20 09:41:00', peopleId)
  expect(newest()).toMatchObject({ summary: expect.stringContaining('未通过审核。您可以重新申请') as string })
  // it is the form alone that is wrong
  await expect(begins()).rejects.toThrow('申请不存在')
  join(Object.assign(of(peopleId)!, { entryType: 6 }))
  cancel(of(peopleId)!)
  comes()
  await expect(begins()).rejects.toThrow('不能再申请试用')
})

test('only who has to agree is asked to', () => {
  const world = createWorld()
  const shopkeeper = 10000004
  const comesBy = (entryType: number) => {
    const { peopleId } = people(world).newcomer(`137001370${10 + entryType}`)
    applications(world).invite(peopleId, people(world).get(shopkeeper), entryType)
    applications(world).file(applications(world).of(peopleId)!)
    if (entryType === 7) applications(world).join(applications(world).of(peopleId)!)
    return [shopkeeper, referrer].map((who) => {
      const rows = approvalCalls['GET /api/peopleApply/list']!({ world, peopleId: who, query: { keyword: String(peopleId) } } as unknown as Ask) as { showButton: boolean }[]
      return [messages(world).notificationsFor(who).some(({ id, summary }) => Math.floor(id / 10) === peopleId && summary.includes('前审核')), rows.some((one) => one.showButton)]
    })
  }
  const [asked, not] = [[true, true], [false, false]]
  expect([5, 7, 8].map(comesBy)).toEqual([[not, asked], [not, not], [asked, not]])
})
