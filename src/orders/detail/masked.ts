import type { FullOrder } from '../api'

const stars = '******'

/** What may be shown of an order to anybody: "林** 138******01". */
export function masked({ orderNo, address, receiverName, receiverPhone }: Pick<FullOrder, 'orderNo' | 'address' | 'receiverName' | 'receiverPhone'>) {
  return {
    orderNo: orderNo.slice(0, -6) + stars,
    address: [...address].slice(0, 9).join('') + stars,
    receiver: `${[...receiverName][0] ?? ''}** ${receiverPhone.slice(0, 3)}${stars}${receiverPhone.slice(-2)}`,
  }
}
