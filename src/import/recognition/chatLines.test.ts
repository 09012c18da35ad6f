import { expect, test } from 'vitest'
import { chatLines } from './chatLines'

const district = { regionName: '余杭区', regionCode: '330110', children: [] }
const regions = [{ regionName: '浙江省', regionCode: '330000', children: [{ regionName: '杭州市', regionCode: '330100', children: [district] }] }]

test.each([
  ['陈桂芳 13800001234 杭州余杭区玉鸟路8号 2箱\n李明，13900005678，余杭区文一西路9号502\n\n收件人：赵敏\n电话：13700009876\n地址：浙江省杭州市余杭区良渚街道1号\n数量：十二箱', [
    '浙江省杭州市余杭区玉鸟路8号，陈桂芳，13800001234，2', '浙江省杭州市余杭区文一西路9号502，李明，13900005678，1', '浙江省杭州市余杭区良渚街道1号，赵敏，13700009876，12',
  ]],
  ['杭州余杭区玉鸟路8号陈桂芳13800001234要两箱桃子', ['浙江省杭州市余杭区玉鸟路8号，陈桂芳，13800001234，2']],
  ['陈桂芳 13800001234\n明天发', ['陈桂芳 13800001234 明天发']],
])('%j', (text, lines) => expect(chatLines(text, regions)).toEqual(lines))
