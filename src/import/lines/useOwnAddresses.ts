import { fullAddress, getReceiving } from '@/address'
import { usePicker } from '@/core/screens/picks'
import { once } from '@/core/servers/requests'
import { router } from '@/core/screens/router'
import { onShown } from '@/core/screens/screen'
import { splitLines } from './lines'
import type { Batch } from './useBatch'

/** The customer of a line, whatever the number of pieces. */
const customerOf = (text: string) => splitLines(text).map(({ fields }) => fields.slice(0, 3).join('，').trim())

/**
 * "我的地址" and "历史地址": both end as lines of the batch box, at once or when the member comes back. Where only one
 * address is wanted, what was picked takes the place of what stands there.
 */
export function useOwnAddresses(batch: Batch, query: { id?: string; goodsType?: string }, one = false) {
  /** False where the member has no address yet. */
  async function addOwn(): Promise<boolean> {
    const own = await getReceiving()
    if (!own?.province || !own.city) return false
    const line = `${fullAddress(own)}，${own.receiver}，${own.phone}，1`
    // a second tap mustn't make two of the only address
    if (!one || !batch.text.value.includes(line)) batch.add(line)
    return true
  }

  const useMine = once(async () => {
    if (await addOwn()) return
    const goodsType = query.goodsType === '2' ? 2 : 1
    await router.push({ name: 'receiveAddress', query: { receiveid: query.id, goodsType } })
  })

  /** each "address，receiver，phone" */
  const pickFromHistory = usePicker('historyAddress', (addresses: string[]) => {
    if (one) batch.text.value = ''
    const there = new Set(customerOf(batch.text.value))
    const picked = addresses.map((text) => text.replace(/\D$/, ''))
    const fresh = [...new Set(picked)].filter((text) => !there.has(customerOf(text)[0] ?? ''))
    batch.add(...fresh.map((text) => (text.split('，')[3] ? text : `${text}，1`)))
  })

  // the address is saved: where it can't be read now, "我的地址" is still there
  onShown(({ from }) => void (from === 'receiveAddress' && addOwn().catch(() => undefined)))

  return { useMine, pickFromHistory }
}
