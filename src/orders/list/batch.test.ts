import { expect, test } from 'vitest'
import { batchFor, tickedIn, tickProblem, type Batch } from './batch'
import { plainFilter, type Level, type OrderFilter, type Tab } from './filter'

const payable = { orderNo: 'payable', delFlag: '0', preSale: false, batchPayFlag: '1', batchCommitFlag: '' }
const submittable = { ...payable, orderNo: 'submittable', batchPayFlag: '', batchCommitFlag: '1' }
const unreconciled = { ...payable, orderNo: 'unreconciled', batchPayFlag: '' }
const offSale = { ...payable, orderNo: 'off sale', delFlag: '1', batchPayFlag: '0' }
const ahead = { ...payable, orderNo: 'ahead', preSale: true, batchPayFlag: '' }
type Row = typeof payable
const lapsed = { ...payable, orderNo: 'lapsed', delFlag: '1', batchPayFlag: '' }

test.each<[Level, Tab, Partial<OrderFilter>, rows: (typeof payable)[], Batch | undefined]>([
  [3, 'pending', {}, [payable, payable], 'pay'],
  [null, 'pending', {}, [payable], 'pay'],
  [3, 'pending', {}, [submittable, submittable], 'commit'],
  [3, 'pending', {}, [submittable, offSale], undefined],
  [3, 'pending', {}, [payable, ahead, offSale], 'pay'],
  [3, 'pending', { orderType: '2' }, [submittable], undefined],
  [3, 'pending', { commitToPeopleId: 7 }, [submittable], undefined],
  [3, 'pending', { visitStatus: '0' }, [submittable], undefined],
  [3, 'pending', { keyword: '138', goodsId: 1001 }, [submittable], 'commit'],
  [3, 'pending', { invalidStatus: '1' }, [lapsed], undefined],
  [3, 'pending', {}, [], undefined],
  [3, 'submitted', {}, [payable], undefined],
  [2, 'pending', {}, [payable], 'pay'],
  [2, 'pending', { orderStatus: '1,2' }, [payable, unreconciled], undefined],
  [2, 'pending', { orderStatus: '1' }, [unreconciled], undefined],
  [2, 'pending', { orderStatus: '1', commitFromPeopleId: 7 }, [unreconciled], 'check'],
  [1, 'pending', { orderStatus: '1', commitFromPeopleId: 7 }, [unreconciled], 'check'],
  [1, 'pending', { orderStatus: '2' }, [payable], undefined],
])('level %s on %s with %o', (level, tab, chosen, rows, batch) => {
  expect(batchFor(rows, { ...plainFilter('opened', tab, level, new Date()), ...chosen }, tab, level)).toBe(batch)
})

test.each([
  [[payable, { ...payable, orderNo: 'second' }], ['payable', 'second'], undefined],
  [[payable, ahead], [], '存在预售订单，请筛选非预售订单'],
  [[payable, offSale], [], '存在已下架商品，请删除后重新选择'],
  [[payable, lapsed], [], undefined],
])('all is ticked at first, or nothing where that can\'t be', (rows, ticked, problem) => {
  expect(tickedIn(rows)).toEqual(ticked)
  expect(tickProblem(rows)).toBe(problem)
})

test('a list that loads anew ticks what has come, and leaves out what the member has left out or what can no longer be paid', () => {
  const [kept, left, lost, fresh] = ['kept', 'left', 'lost', 'fresh'].map((orderNo) => ({ ...payable, orderNo })) as [Row, Row, Row, Row]
  expect(tickedIn([fresh, kept, left], [kept, left, lost], ['kept', 'lost'])).toEqual(['fresh', 'kept'])
  expect(tickedIn([kept, { ...lost, delFlag: '1' }], [kept, lost], ['kept', 'lost'])).toEqual(['kept'])
})
