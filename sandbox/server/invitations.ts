import type { Recommended, ReferredCounts } from '../../src/team/invite/api'
import type { Sent } from '../../src/core/record'
import { dayFrom, stamp } from '../world/calendar'
import { entryAudits } from '../world/entryAudits'
import { people } from '../world/people'
import { standing } from '../world/people/standing'
import { uploads } from '../world/uploads'
import { page, Refusal, said, type Answers, type Ask } from './answer'

const isIn = ({ level }: { level: number | null }) => level !== null
/** The application of somebody whom the one who asks has recommended. */
function application({ world, peopleId }: Ask, id: unknown) {
  const one = people(world).referredBy(peopleId).find((each) => `E${each.peopleId}` === id)
  if (!one) throw new Refusal('E001', '申请不存在')
  return one.peopleId
}

export const invitations: Answers = {
  'GET /api/peopleApply/isPromoteApply': ({ world, peopleId }) => people(world).get(peopleId).isPromoteApply,
  'GET /api/user/getEmployeesAuthorization': ({ world, query }) => (people(world).get(query.peopleId).subId ? 0 : 1),
  'GET /api/user/referenceByMeCount'({ world, peopleId }): ReferredCounts {
    const all = people(world).referredBy(peopleId)
    const succeedCount = all.filter(isIn).length
    return { succeedCount, inProgressCount: all.length - succeedCount }
  },
  'GET /api/user/referenceByMeListNew'({ world, peopleId, query }): Sent<Recommended>[] {
    const found = people(world).referredBy(peopleId).filter((one) => isIn(one) === (query.status === '1'))
    const asked = stamp(dayFrom(world, -3, '10:20'))
    const rows = standing(world).of(found).map((row, i): Sent<Recommended> => {
      const { presetEntryType, applyStatus, level } = found[i]!
      const entryType = presetEntryType ?? row.entryType
      const audit = entryAudits(world).of(row.peopleId)
      return {
        peopleApplyId: `E${row.peopleId}`, peopleId: row.peopleId, headImageUrl: row.headImageUrl, nickName: row.nickName, entryType,
        codePhone: row.phone.replace(/^(\d{3})\d{4}/, '$1****'), phone: row.phone, remarks: audit?.remarks ?? null,
        applyStatus: level ? 1 : (applyStatus ?? 0), auditStatus: audit?.status ?? null, commitStatus: entryType === 10 ? 1 : null,
        applyTime: row.applyTime || asked, commitTime: row.applyTime || null, specialEmployedTime: level ? row.applyTime : null, remainingDays: row.remainingDays,
      }
    })
    return page(rows.filter((one) => !query.entryType || one.entryType === Number(query.entryType)), query)
  },
  'GET /api/peopleApply/yearCard/transferImgList': (ask) => entryAudits(ask.world).of(application(ask, ask.query.peopleApplyId))?.pictures ?? [],
  'POST /api/peopleApply/yearCard/audit'(ask) {
    const { id, yearCardTransferImgList: pictures } = ask.body as { id: string; yearCardTransferImgList: string[] }
    const peopleId = application(ask, id)
    const isThere = (address: string) => [...uploads(ask.world).keys()].some((key) => address.endsWith(key))
    if (!pictures?.length || pictures.length > 3 || !pictures.every(isThere)) throw new Refusal('E001', '请上传审核凭证')
    entryAudits(ask.world).submit(peopleId, pictures)
    return said('提交成功')
  },
}
