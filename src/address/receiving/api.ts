import { $http, tryAgain } from '@/core/servers/http'
import { id, record, text, type Id } from '@/core/values/record'
import { regionFields } from '../region/formRegion'
import type { Receiver } from './receiver'

/** Where prizes, gifts and the member's own goods are sent. */
export type ReceivingAddress = ReturnType<typeof toReceivingAddress>
const toReceivingAddress = record({ id, receiver: text, phone: text, address: text, ...regionFields })

/** The member's own address, or the one given for an activity; nothing while there is none. */
export async function getReceiving(activityId = '') {
  const { data } = await $http.get<ReceivingAddress | null>('/api/user/getReceiving', { params: { activityId } })
  return data?.receiver ? toReceivingAddress(data) : undefined
}

/** Each form is sent with a token of its own, so that the server takes it once. */
export const createToken = async () => text((await $http.get<string>('/api/user/createToken')).data)

export interface ReceivingBody extends Receiver {
  id: Id
  province: string
  city: string
  /** absent where the region ends at the city */
  area?: string
  activityId: string
}

export async function bindReceiving(body: ReceivingBody, AccessToken: string, forOrchard: boolean) {
  const path = forOrchard ? '/api/orchardGame/addReceiverInfo' : '/api/user/bindReceiving'
  return (await $http.post(path, body, { headers: { AccessToken } })).message
}

export const updateAddress = (docId: string, { receiver, phone, address }: Receiver) =>
  $http.post('/api/orderAddress/update', { docId, receiverName: receiver, receiverPhone: phone, address }, { unanswered: tryAgain })
