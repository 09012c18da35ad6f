import { computed, reactive, shallowRef, toRef, useTemplateRef } from 'vue'
import { readUser } from '@/core/servers/session'
import { fetchIdentity, fetchWallet, offerCertification } from '@/account'
import { back } from '@/core/screens/back'
import { listen } from '@/core/screens/events'
import { useForm } from '@/core/screens/form'
import { isWebAddress } from '@/core/phone/links'
import { once, useRecord } from '@/core/servers/requests'
import { usePicker } from '@/core/screens/picks'
import { router } from '@/core/screens/router'
import { onShown, useVisible } from '@/core/screens/screen'
import { $tool } from '@/core/screens/tool'
import type { Id } from '@/core/values/record'
import { bare } from '@/core/values/text'
import type CodeButton from '@/ui/code/CodeButton.vue'
import { fetchWalletHolder, personalCards, type BankCard, type WalletHolder } from '../api'
import { useCodeProof } from '../codeProof'
import { openByCard, openByPhone, sendCardCode, sendCode } from './api'
import { chooseCard, codeProblem, isByPhone, openingProblem, type Opening } from './opening'

/** Opens a balance wallet: a code, then the contract on the payment institution's own page. */
export function useOpening() {
  const viewer = computed(readUser)
  const visible = useVisible()
  const form = reactive({ phone: '', code: '', agreed: false })
  const card = shallowRef<BankCard>()
  const pickedId = shallowRef<Id>()
  const choose = async () => void (card.value = chooseCard(await personalCards(), pickedId.value))
  const pickCard = usePicker('selectBalanceCard', (one?: BankCard) => void (pickedId.value = one?.id))
  // both are soon chosen again: nobody is asked about them
  useForm('walletOpening', { phone: toRef(form, 'phone'), pickedId }, { counts: () => false })
  /** Pop-ups and links lead here, too, before the member has certified who they are. Staff needn't. */
  const isUncertified = ({ idNo }: WalletHolder) => !idNo && viewer.value?.level !== 1
  let isOffered = false
  function certify() {
    void (isOffered ? back() : offerCertification({}, back))
    isOffered = true
  }
  const from = useRecord(async () => {
    const found = await fetchWalletHolder()
    if (isUncertified(found)) certify()
    else if (!isByPhone(found)) await choose()
    form.phone ||= bare(found.phone)
    return found
  })
  const { record: holder } = from
  const byPhone = computed(() => Boolean(holder.value && isByPhone(holder.value)))
  const opening = (): Opening => ({ ...form, holder: holder.value!, hasCard: Boolean(card.value), level: viewer.value?.level })

  /** Whoever has signed the contract has the wallet, whichever way they come back. */
  async function goOnIfOpen() {
    if (visible.value && (await fetchWallet()) === 3) await router.replace({ name: 'balanceWallet' })
  }
  onShown(({ first }) => {
    if (!first && holder.value && isUncertified(holder.value)) void from.load()
    else if (!first && holder.value && !byPhone.value) choose().catch($tool.showFailure)
    goOnIfOpen().catch(() => undefined)
  })
  listen('fromApp', () => void goOnIfOpen().catch(() => undefined))

  const codeButton = useTemplateRef<InstanceType<typeof CodeButton>>('codeButton')
  const { proof: tranceNum, ask } = useCodeProof<string>(() => (byPhone.value ? '' : `${card.value?.bankNo} ${form.phone}`), codeButton)

  async function send() {
    const problem = codeProblem(opening())
    $tool.showMessage(problem)
    if (problem) return false
    const { phone } = form
    if (byPhone.value) {
      await fetchIdentity()
      return sendCode(phone)
    }
    return ask(() => sendCardCode({ phone, cardNo: card.value!.bankNo }))
  }

  const submit = once(async () => {
    const problem = openingProblem(opening())
    if (problem) return $tool.showMessage(problem)
    const { phone, code: verCode } = form
    if (byPhone.value) await fetchIdentity()
    const address = await (byPhone.value ? openByPhone({ phone, verCode }) : openByCard({ tranceNum: tranceNum.value ?? '', verCode }))
    if (!visible.value) return
    // the institution's page takes the app's place and leads back to it
    if (isWebAddress(address)) location.assign(address)
    else $tool.showMessage('签约页面无法打开，请稍候再试')
  })

  return { viewer, from, byPhone, form, card, pickCard, send, submit }
}
