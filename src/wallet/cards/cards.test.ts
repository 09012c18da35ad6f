import { expect, test } from 'vitest'
import { isWhole, plainBankName, typedNumber } from './cards'

test.each([
  ['中国农业银行（余杭支行）', '中国农业银行余杭支行'],
  ['招商银行(杭州), 分行|A-1', '招商银行杭州分行A1'],
  ['杭州银行、分行', '杭州银行、分行'],
])('%s goes as %s', (name, plain) => expect(plainBankName(name)).toBe(plain))

test.each([
  ['6214 8305', '6214 8305'],
  ['６２１４-8305', '62148305'],
])('%s is typed: %s', (text, kept) => expect(typedNumber(text)).toBe(kept))

test.each([
  ['6222021234567890128', true],
  ['6222021234567890', false],
  ['622202123456789013', false],
  ['0000', false],
])('%s is a whole number: %s', (number, whole) => expect(isWhole(number)).toBe(whole))
