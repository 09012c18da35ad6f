import { computed, ref, type Ref } from 'vue'
import { useForm } from '@/core/screens/form'
import { findTitles, type BillType } from '../api'
import { noEntries, withoutAccounts, type Entries } from './entry'

/** What is written outlives loading the page anew, but for account numbers: a company's own is asked for again, a typed one has to be typed again. */
export function useKept(entries: Ref<Entries>, kind: Ref<BillType>) {
  const lacksAccount = ref(false)
  /** the kind that was chosen before */
  let earlierKind: BillType | undefined

  async function putBack(kept: Entries) {
    entries.value = kept
    const { title } = kept
    if (!title) return
    const titles = await findTitles(title.companyName).catch(() => [])
    const found = titles.find((one) => one.companyName === title.companyName && one.companyTaxNo === title.companyTaxNo)
    // the member has picked another company meanwhile
    if (entries.value.title !== title) return
    if (found) entries.value = { ...entries.value, title: found }
    else lacksAccount.value = true
  }

  const form = useForm('invoice', {
    kind: computed({ get: () => kind.value, set: (chosen) => (earlierKind = chosen) }),
    written: computed({ get: () => withoutAccounts(entries.value), set: (kept) => void putBack(kept) }),
    lacksAccount: computed({ get: () => lacksAccount.value || Boolean(entries.value.typed.bankAccount), set: (lacks) => (lacksAccount.value = lacks) }),
  })
  // another form may have been typed into before, and after a reload nobody knows it
  form.begin({ kind: 1, written: noEntries(), lacksAccount: false })

  return { lacksAccount, earlierKind, forget: form.sent }
}
