import { computed, shallowRef } from 'vue'
import { Failure } from '@/core/http'
import { latest } from '@/core/requests'
import { $tool } from '@/core/tool'
import { readPayment } from '@/orders'
import { isAboutLinked, priceOrders, type Choice } from './api'
import { amountDue, billOf, firstChoice, priced, pricingOf, type Bill } from './bill'

/** What the chosen orders cost. What is shown is what is paid: a choice that can't be priced is taken back. */
export function usePricing() {
  const bill = shallowRef<Bill>()
  const choice = shallowRef<Choice>(firstChoice)
  const due = computed(() => (bill.value ? amountDue(bill.value, choice.value.deduction) : 0))
  const price = latest(priceOrders)

  async function reprice() {
    const asked = choice.value
    const from = bill.value
    if (!from) return
    try {
      const reply = await price(pricingOf(from, asked))
      if (!reply) return
      bill.value = priced(from, asked, reply)
    } catch (error) {
      if (!(error instanceof Failure)) throw error
      if (from.isPriced && !isAboutLinked(error)) $tool.showMessage(error.message || '网络中断，请稍后再试')
    }
    choice.value = bill.value!.choice
  }

  return {
    bill, choice, due, reprice,
    isPricing: () => price.busy,
    /** Takes a copy of the orders that were chosen, since what is ticked in the list goes on changing; tells who pays. */
    take() {
      const payment = readPayment()
      bill.value = payment && billOf(payment)
      choice.value = firstChoice
      return { payName: payment?.payName ?? '', payIdNo: payment?.payIdNo ?? '' }
    },
    choose(change: Partial<Choice>) {
      choice.value = { ...choice.value, ...change }
      return reprice()
    },
  }
}

export type Pricing = ReturnType<typeof usePricing>
