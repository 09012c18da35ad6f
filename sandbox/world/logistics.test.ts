import { expect, test } from 'vitest'
import { createWorld } from '.'
import { logistics } from './logistics'
import { orders } from './orders'

test.each([['浙江省杭州市余杭区良渚街道玉鸟路8号', 100], ['北京市朝阳区建国路88号', 400]])('what is delivered by the pallet to %s, %i pieces, costs the freight agreed on', (address, goodsPieces) => {
  const world = createWorld()
  const shopkeeper = 10000004
  logistics(world).apply(shopkeeper, 1201, { address, receiverName: '陈桂芳', receiverPhone: '13800001234', goodsPieces })
  world.setNow('2025-06-19 09:41:00')
  const { id } = logistics(world).list(shopkeeper)[0]!
  const { freight } = logistics(world).detail(shopkeeper, id)
  logistics(world).order(shopkeeper, id)
  expect(orders(world).all().find((one) => one.goodsPieces === goodsPieces && one.chain[0] === shopkeeper)).toMatchObject({ freight, remarks: '发物流' })
})

test('only what can be ordered then is approved', () => {
  const world = createWorld()
  const apply = (address: string, goodsPieces: number) => logistics(world).apply(10000004, 1202, { address, receiverName: '陈桂芳', receiverPhone: '13800001234', goodsPieces })
  expect(() => apply('西藏自治区拉萨市城关区北京中路8号', 60)).toThrow('不在该商品的配送范围内')
  expect(() => apply('浙江省杭州市余杭区', 60)).toThrow('地址不正确')
  apply('浙江省杭州市余杭区良渚街道玉鸟路8号', 300)
  world.setNow('2025-06-18 11:00:00')
  expect(logistics(world).detail(10000004, logistics(world).list(10000004)[0]!.id).remarks).toContain('货源不足')
})
