import { computed, shallowRef, type Ref } from 'vue'
import { getReceiving } from '@/address'
import { latest } from '@/core/servers/requests'
import { fetchQualification, type VatQualification } from '../api'
import { deliveryOf, deliveryTo, noDelivery } from './application'
import type { Delivery, Entries } from './entry'

/** Who may have an invoice on paper, and where it goes: what the server knows, until the member writes another address. */
export function useDelivery(entries: Ref<Entries>) {
  const qualification = shallowRef<VatQualification>()
  const known = shallowRef<Delivery>()
  const ask = latest(async () => ({ found: await fetchQualification() }))

  async function renew() {
    const reply = await ask()
    if (!reply) return
    qualification.value = reply.found
    known.value = deliveryOf(reply.found) ?? known.value
    if (known.value || !reply.found) return
    const address = await getReceiving().catch(() => undefined)
    if (address) known.value = deliveryTo(address)
  }

  const delivery = computed(() => entries.value.delivery ?? known.value ?? noDelivery())
  return {
    qualification, delivery, renew,
    isApproved: () => qualification.value?.auditStatus === 2,
    deliver: (changed: Partial<Delivery>) => (entries.value = { ...entries.value, delivery: { ...delivery.value, ...changed } }),
  }
}
