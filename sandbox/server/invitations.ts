import type { Recommended, ReferredCounts } from '../../src/team/invite/api'
import type { Sent } from '../../src/core/values/record'
import { applications } from '../world/applications'
import { people } from '../world/people'
import { standing } from '../world/people/standing'
import { uploads } from '../world/uploads'
import { inconvenient, page, Refusal, said, type Ask } from './answer'

const isIn = ({ level }: { level: number | null }) => level !== null
/** The application of somebody whom the one who asks has recommended. */
function application({ world, peopleId }: Ask, id: unknown) {
  const one = applications(world).get(id)
  if (people(world).get(one.peopleId).referrerId !== peopleId) throw new Refusal('E001', '申请不存在')
  return one
}
/** as referrers see a year card: 0 they have to look at it, 1 the platform does, 2 passed, 4 refused, 5 too late */
const audits: Partial<Record<string, number>> = { filed: 0, vouched: 1, passed: 2, refused: 4, late: 5 }

export const invitations = inconvenient({
  'GET /api/peopleApply/isPromoteApply': ({ world, peopleId }) => people(world).get(peopleId).isPromoteApply,
  // no right is 0; which other number it is says nothing
  'GET /api/user/getEmployeesAuthorization': ({ world, query }) => (people(world).get(query.peopleId).subId ? 0 : 2),
  'GET /api/user/referenceByMeCount'({ world, peopleId }): ReferredCounts {
    const all = applications(world).broughtBy(peopleId)
    const succeedCount = all.filter(isIn).length
    return { succeedCount, inProgressCount: all.length - succeedCount }
  },
  'GET /api/user/referenceByMeListNew'({ world, peopleId, query }): Sent<Recommended>[] {
    const found = applications(world).broughtBy(peopleId).filter((one) => isIn(one) === (query.status === '1')).sort((a, b) => b.applyTime.localeCompare(a.applyTime))
    const rows = standing(world).of(found).map((row, i): Sent<Recommended> => {
      const { level } = found[i]!
      const applyStatus = applications(world).statusOf(found[i]!)
      const wish = applications(world).open(row.peopleId)
      const entryType = wish?.entryType ?? row.entryType
      return {
        peopleApplyId: `E${row.peopleId}`, peopleId: row.peopleId, headImageUrl: row.headImageUrl, nickName: row.nickName, entryType,
        codePhone: row.phone.replace(/^(\d{3})\d{4}/, '$1****'), phone: row.phone, remarks: wish?.remarks ?? null,
        applyStatus, auditStatus: wish?.entryType === 8 ? audits[wish.state] : null, commitStatus: entryType === 10 && applyStatus < 2 ? Number(wish?.state !== 'begun') : null,
        applyTime: row.applyTime || wish?.begunTime || null, commitTime: (row.applyTime ? applications(world).askedAt(found[i]!) : wish?.applyTime) || null, specialEmployedTime: level ? row.applyTime : null, remainingDays: row.remainingDays,
      }
    })
    return page(rows.filter((one) => !query.entryType || one.entryType === Number(query.entryType)), query)
  },
  'GET /api/peopleApply/yearCard/transferImgList': (ask) => application(ask, ask.query.peopleApplyId).vouchers,
  'POST /api/peopleApply/yearCard/audit'(ask) {
    const { id, yearCardTransferImgList: pictures } = ask.body as { id: string; yearCardTransferImgList: string[] }
    const wish = application(ask, id)
    const isThere = (address: string) => [...uploads(ask.world).keys()].some((key) => address.endsWith(key))
    if (!pictures?.length || pictures.length > 3 || !pictures.every(isThere)) throw new Refusal('E001', '请上传审核凭证')
    applications(ask.world).vouch(wish, pictures)
    return said('提交成功')
  },
})
