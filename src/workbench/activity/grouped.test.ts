import { expect, test } from 'vitest'
import { grouped } from './grouped'

test.each([['', '0'], ['0', '0'], ['999', '999'], ['1000', '1,000'], ['1234567', '1,234,567'], ['1234.5678', '1,234.5678']])(
  'a total of "%s" reads %s', (total, shown) => expect(grouped(total)).toBe(shown))
