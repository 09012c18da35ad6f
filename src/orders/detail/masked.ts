import type { FullOrder } from '../api'

const stars = '******'

/** Who gets an order, as anybody may know it: "林** 138******01". */
export const masked = ({ address, receiverName, receiverPhone }: Pick<FullOrder, 'address' | 'receiverName' | 'receiverPhone'>) => ({
  name: `${[...receiverName][0] ?? ''}** ${receiverPhone.slice(0, 3)}${stars}${receiverPhone.slice(-2)}`,
  address: [...address].slice(0, 9).join('') + stars,
})
export const maskedNumber = ({ orderNo }: Pick<FullOrder, 'orderNo'>) => orderNo.slice(0, -6) + stars
