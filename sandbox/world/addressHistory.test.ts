import { expect, test } from 'vitest'
import type { Ask } from '../server/answer'
import { marketing } from '../server/marketing'
import { createWorld } from '.'
import { addressHistory } from './addressHistory'
import { contacts } from './contacts'

test('a customer whose address the member corrects is offered there when importing', async () => {
  const world = createWorld()
  const [distributor, phone] = [10000002, '13800000001']
  const customers = contacts(world).seenBy(distributor, 1)
  const correct = marketing['POST /api/consumerInfo/updateAddress']!
  for (const { id } of customers) await correct({ world, peopleId: distributor, body: { id, ciProvince: '北京市', ciCity: '北京市', ciArea: '朝阳区', ciAddress: '建国路88号' } } as Ask)
  const customer = customers.find((one) => one.phone === phone)!
  expect(addressHistory(world).search(distributor, phone)[0]!.all).toBe(`北京市朝阳区建国路88号，${customer.receiver}，${phone}`)
})
