import { expect, test } from 'vitest'
import { maskNickname, sectorOf, turnTo } from './landing'

test('the disc always ends with the drawn sector under the pointer, wherever it stood', () => {
  const first = turnTo(0, 2, 8)
  expect(first).toBe(2160 + 247.5)
  expect(turnTo(first, 2, 8)).toBe(first + 2160)
  expect(turnTo(first, 7, 8) % 360).toBe(22.5)
  expect(turnTo(-45, 0, 4) % 360).toBe(315)
})

const prizes = [['谢谢参与', 3], ['水蜜桃', 1], ['现金8元', 4], ['水蜜桃', 1], ['谢谢参与', 3], ['现金88元', 4]]
  .map(([prizeName, prizeType]) => ({ prizeName: String(prizeName), prizeType: Number(prizeType), prizeImageUrl: '' }))

test.each([
  ['the later of two with one name', '水蜜桃', 1, 3],
  ['nothing: the last blank, whatever it is called', '再接再厉', 3, 4],
  ['a name that the wheel lacks: one of its kind', '现金5元', 4, 5],
  ['a kind that the wheel lacks: the first', '奖杯', 5, 0],
])('%s', (_case, prizeName, prizeType, sector) => expect(sectorOf(prizes, { prizeName, prizeType })).toBe(sector))

test.each([['张三', '张三'], ['周记水果', '周记水果'], ['小林水果店', '小林***果店'], ['🍑桃桃的水果铺子', '🍑桃***铺子']])('%s is seen as %s', (name, seen) =>
  expect(maskNickname(name)).toBe(seen))
