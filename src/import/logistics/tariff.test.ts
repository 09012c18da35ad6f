import { expect, test } from 'vitest'
import { bandTitles, readTariff } from './tariff'

const region = {
  logisticsSpecialRegion: '浙江',
  logisticsTemplateCosts: [
    { begPieces: 1, endPieces: 50, perCost: 6 }, { begPieces: '51', endPieces: '100', perCost: 5.5 }, { begPieces: '101', endPieces: '', perCost: 5 },
  ],
}

test('the last band is everything above the one before', () =>
  expect(bandTitles(readTariff(JSON.stringify([region])))).toEqual(['1件~50件', '51件~100件', '100件以上']))

test.each(['', 'null', '{', '[null, {}]'])('a broken link (%s) shows no table', (item) => expect(readTariff(item)).toEqual([]))
