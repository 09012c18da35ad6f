import { useSettling } from '@/core/servers/settling'
import { sameId } from '@/core/values/record'
import { bare } from '@/core/values/text'
import type { CustomerRecord } from './api'
import { listRecords } from './list/api'
import { filterQuery, plainFilter } from './list/filter'

const find = async (keyword: string) => (await listRecords(filterQuery({ ...plainFilter(), keyword }), 1)).rows

type Known = Pick<CustomerRecord, 'ciPhone' | 'ciNickname'>

/** Whether the member still has a customer on record. */
export const isOnRecord = async ({ id, ciPhone, ciNickname }: Known & Pick<CustomerRecord, 'id'>) =>
  (await find(ciPhone || ciNickname)).some((one) => sameId(one.id, id))

/** Saves a new record once: it has no id yet, but a number and a name. Numbers are typed in groups, and may be kept without. */
export function useSavingCustomer() {
  const settle = useSettling('new customer record', {
    word: '提交',
    keeps: ({ ciPhone, ciNickname }: Known) => ({ ciPhone, ciNickname }),
    names: ({ ciPhone, ciNickname }) => [`${ciNickname.trim()} ${bare(ciPhone)}`],
    async find({ ciPhone, ciNickname }) {
      const numbers = new Set([ciPhone, bare(ciPhone)])
      const rows = (await Promise.all([...numbers].map(find))).flat()
      return rows.filter((one) => one.ciNickname.trim() === ciNickname.trim()).map(({ id }) => ({ id }))
    },
  })
  return settle
}
