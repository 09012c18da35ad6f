import { reactive, ref, watch } from 'vue'
import type { WaitingEntry } from '../handover'
import { checkLines, joinLines, splitLines, type ImportOrderItem } from '../lines/lines'
import { useBatch } from '../lines/useBatch'
import { emptyRecipient, recipientItem } from './recipient'
import { useForm } from '@/core/screens/form'
import { bare } from '@/core/values/text'

/** The three ways to name customers: lines of text, one recognised from a text, one typed into a form. */
export type Way = 'batch' | 'recognition' | 'form'

const nameOf = ({ address, receiverName, receiverPhone, goodsPieces }: ImportOrderItem) =>
  [address, receiverName, receiverPhone, String(goodsPieces)].map(bare).join()

/** What the member has entered so far. Recognition and form share one recipient. */
export function useEntry() {
  const way = ref<Way>('batch')
  const batch = useBatch()
  const recipient = ref(emptyRecipient())
  const pasted = ref('')
  /** the recipients in the pasted text who come after this one */
  const others = ref('')
  // at once: what is put back, text and others, belongs together
  watch(pasted, () => (others.value = ''), { flush: 'sync' })
  const { text, errorText } = batch
  /** everything that stands there, in any way */
  const all = { way, text, errorText, pasted, others, recipient }
  const form = useForm('import', all, { counts: () => !isUntouched() })

  function clearRecipient(next = '') {
    recipient.value = emptyRecipient()
    pasted.value = next
  }
  const isUntouched = () => !batch.text.value && !batch.errorText.value && !pasted.value && !Object.values(recipient.value).some(Boolean)
  /** A field that was filled by recognition and then put right holds an entry even when it is empty again. */
  const settleEmpty = () => void (isUntouched() && form.sent())

  return {
    way, batch, recipient, pasted, others,
    /** Empties the way that is open. */
    clear() {
      if (way.value === 'batch') batch.clear()
      else clearRecipient()
      settleEmpty()
    },
    isUntouched,
    read: () => ({ ...reactive(all) }),
    /** Puts it back, beside what has been entered since; lines that were pasted again meanwhile stand there once. */
    restore(left: WaitingEntry) {
      way.value = left.way
      const there = splitLines(batch.text.value).map((line) => bare(line.text))
      const missing = (text: string) => splitLines(text).map((line) => line.text).filter((line) => {
        const i = there.indexOf(bare(line))
        if (i >= 0) there.splice(i, 1)
        return i < 0
      })
      batch.add(...missing(left.text))
      batch.addFaulty(joinLines(missing(left.errorText)))
      if (recipient.value.newReceiverPhone) return
      recipient.value = left.recipient
      pasted.value = left.pasted
      others.value = left.others
    },
    /** Takes orders that were saved out of what was entered; whatever else was added or changed meanwhile stays. */
    remove(orders: ImportOrderItem[]) {
      const left = orders.map(nameOf)
      const take = (item?: ImportOrderItem) => {
        const i = item ? left.indexOf(nameOf(item)) : -1
        return i >= 0 && left.splice(i, 1).length > 0
      }
      batch.remove(splitLines(batch.text.value).filter((line) => take(checkLines([line], { spaces: 'all' }).items?.[0])))
      if (take(recipientItem(recipient.value))) clearRecipient(others.value)
      settleEmpty()
    },
  }
}

export type Entry = ReturnType<typeof useEntry>
