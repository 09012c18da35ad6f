import { $http, Failure } from '@/core/servers/http'
import { isPlusSign } from '@/core/servers/settings'
import { flag, id, number, record, text, type Id } from '@/core/values/record'

/** An application that was filed, as far as the one who looks may know it. */
export type Application = ReturnType<typeof toApplication>
const toApplication = record({
  id, peopleId: id, nickName: text, weixinNo: text, phone: text, realName: text, idType: text, idNo: text, province: text,
  city: text, area: text, address: text, referenceId: id, referenceNickName: text, parentId: id, parentNickName: text,
  applyTime: text,
  /** 0 not submitted; 2 and 3 reviewed */
  commitStatus: (status) => number(status, -1),
  commitTime: text, transferImageUrl: (address) => (isPlusSign(address) ? '' : text(address)),
  /** what whoever looks may do: submit it, pay for it, refuse it */
  commitFlag: flag,
  payFlag: flag, refuseFlag: flag,
})

export const nameWithId = (nickName: string, peopleId: Id) => nickName + (peopleId && `(ID:${peopleId})`)

export async function fetchApplication(applyId: string) {
  const { data } = await $http.get<Application | null>('/api/peopleApply/get', { params: { id: applyId } })
  if (!data) throw new Failure({ message: '没有找到该申请，可能已被撤销' })
  return toApplication(data)
}

/** Both resolve to what the server says about it. */
export const submitApplication = async (applyId: string, transferImageUrl: string) =>
  text((await $http.post('/api/peopleApply/addImage', { id: applyId, transferImageUrl })).message)
export const refuseApplication = async (applyId: Id, refuseReason: string) =>
  text((await $http.post('/api/peopleApply/refuse', { id: applyId, refuseReason })).message)
