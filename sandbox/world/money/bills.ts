import { room, type World } from '..'
import { Refusal } from '../../server/answer'
import { place } from './payments'

/** Bills of the account book, which links name. */
export const bills = room(() => [
  { id: '801', amount: 12.5, serviceType: '物流补差', businessOrderNo: 'WL20250617801', paid: false },
  { id: '802', amount: 60, serviceType: '', businessOrderNo: '', paid: false },
  { id: '803', amount: 36, serviceType: '包装费', businessOrderNo: 'BZ20250610803', paid: true },
])

export function billToPay(world: World, id: unknown) {
  const bill = bills(world).find((one) => one.id === String(id))
  if (!bill) throw new Refusal('E001', '账单不存在')
  if (bill.paid) throw new Refusal('E001', '该账单已支付，请勿重复支付', bill)
  return bill
}

export function placeBill(world: World, peopleId: number, id: unknown) {
  const bill = billToPay(world, id)
  const book = () => void (bill.paid = true)
  return place(world, { peopleId, way: 'messenger', amount: bill.amount, goodsDesc: bill.serviceType, things: [bill], book })
}
