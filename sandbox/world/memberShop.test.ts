import { expect, test } from 'vitest'
import { createWorld } from '.'
import { applications } from './applications'
import { goods } from './goods'
import { invitedOrders, inviteesOf, priceShopOrder, saveShopOrder, sealId } from './memberShop'
import { placePayment, settle, sum } from './money'
import { cancelOrder, orders } from './orders'
import { mainDistributor, people } from './people'

test('what a guest orders is there as a whole or not at all, and counts while it isn’t cancelled', () => {
  const world = createWorld()
  const count = () => [orders(world).all().length, invitedOrders(world).length]
  const before = count()
  const request = {
    goodsList: [{ id: 1103, pieces: 1 }, { id: 1101, pieces: 1 }], peopleIdEncryption: sealId(mainDistributor),
    receivingInfo: { receiverName: '吴小妹', receiverPhone: '13955556666', provinceName: '浙江省', cityName: '杭州市', areaName: '余杭区', address: '良渚街道玉鸟路9号' },
  }
  const guest = () => people(world).byPhone('13955556666')!.peopleId
  const save = () => saveShopOrder(world, { ...request, ...priceShopOrder(world, request) })
  expect(save).toThrow('库存不足')
  expect(count()).toEqual(before)
  goods(world).get(1101).stock = 5
  save()
  expect(count()).toEqual([before[0]! + 2, before[1]! + 1])

  const ordered = () => inviteesOf(world, mainDistributor)[0]!.pieces
  expect(ordered()).toBe(2)
  const [first, second] = orders(world).all()
  // the orders say what their buyer still owes
  const owed = [first, second].map((one) => Number(one!.remarks.split('￥')[1]))
  expect(sum(...owed)).toBe(invitedOrders(world).at(-1)!.amount)
  first!.checked = true
  cancelOrder(world, mainDistributor, first!.orderNo)
  expect(ordered()).toBe(1)

  // 388 yuan in one order open the way in, once they are paid for
  request.goodsList = [{ id: 1201, pieces: 9 }]
  save()
  expect(applications(world).of(guest())).toBeUndefined()
  const pay = () => {
    const [order] = orders(world).all()
    order!.checked = true
    settle(world, placePayment(world, mainDistributor, { orderNo: order!.orderNo }, 'messenger').outTradeNo)
  }
  pay()
  expect(applications(world).of(guest())).toMatchObject({ state: 'begun', presetEntryType: 7, parentId: mainDistributor })
  // of the gift boxes one is to be chosen, once
  request.goodsList = [{ id: 1502, pieces: 2 }]
  expect(save).toThrow('限购1件')
  request.goodsList = [{ id: 1502, pieces: 1 }, { id: 4001, pieces: 1 }]
  expect(save).toThrow('任选其一')
})
