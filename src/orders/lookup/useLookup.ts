import { computed, reactive, ref } from 'vue'
import { useLayer } from '@/core/screens/layer'
import { Failure, tryAgain } from '@/core/servers/http'
import { useQuery } from '@/core/screens/screen'
import { checkMobile } from '@/core/values/text'
import { $tool } from '@/core/screens/tool'
import { useList } from '@/ui/list/list'
import { useSearchWords } from '@/ui/list/searchWords'
import { findOrders, findWaybills, sendCode } from './api'
import { cleaned, isMember, problemWith, promptFor } from './keyword'
import { codeOf, forgetCode, forgetCodes, keepCode } from './provenPhones'

/** the code is missing, wrong or too old */
const codeWanted = ['E004', 'E005']

/** Finds a buyer's orders and waybills by phone. With `guarded`, an SMS code proves once for each phone whose it is. */
export function useLookup(guarded: boolean) {
  const query = useQuery()
  if (!isMember(query.peopleId)) $tool.showMessage('参数异常')

  const text = ref('')
  const tab = ref(0)
  /** the search box covers the screen */
  const searching = ref(false)
  /** the buyer is asked for a code; `sentTo` says which phone has got one */
  const proving = ref(false)
  const sentTo = ref('')
  const history = useSearchWords('historyItems', { most: 30, between: '|' })
  /** Whoever clears what was searched for doesn't want to be found on this phone: the proved phones go, too. */
  function clearHistory() {
    history.clear()
    forgetCodes()
  }

  /** Whoever leaves the search box without a search begins anew. */
  function leave() {
    if (!searching.value) return
    searching.value = false
    text.value = ''
  }
  useLayer(computed({ get: () => searching.value, set: leave }))

  const asked = reactive({ keyword: '', smsCode: guarded ? '' : undefined })
  const ready = computed(() => Boolean(asked.keyword) && asked.smsCode !== '')

  const options = {
    query: () => ({ ...asked, peopleId: query.peopleId ?? '' }),
    silent: guarded ? codeWanted : [],
    ended({ failure }: { failure?: Failure }) {
      if (!guarded || proving.value || !codeWanted.includes(failure?.code ?? '')) return
      forgetCode(asked.keyword)
      prove()
    },
  }
  const orders = useList(findOrders, { id: 'orderNo', size: 1, ...options })
  const waybills = useList(findWaybills, options)
  const load = () => (tab.value ? waybills : orders).restart()

  function prove() {
    asked.smsCode = ''
    sentTo.value = ''
    proving.value = true
  }

  function search(typed: string) {
    const keyword = (text.value = cleaned(typed))
    const problem = problemWith(keyword, query.peopleId, !guarded)
    if (problem) return $tool.showMessage(problem)
    history.add(keyword)
    asked.keyword = keyword
    if (guarded) asked.smsCode = codeOf(keyword)
    if (!ready.value) return prove()
    searching.value = false
    void load()
  }

  return {
    text, tab, searching, proving, sentTo, orders, waybills, words: history.words, clearHistory, search, leave,
    prompt: promptFor(query.peopleId),
    /** something is shown of what was looked up */
    shown: computed(() => ready.value && text.value === asked.keyword),
    async send() {
      await sendCode(asked.keyword)
      if (checkMobile(asked.keyword)) sentTo.value = asked.keyword
    },
    async confirm(code: string) {
      asked.smsCode = code
      const rows = await load()
      if (!rows) {
        asked.smsCode = ''
        const { failure } = tab.value ? waybills : orders
        throw new Failure({ message: failure?.message || tryAgain })
      }
      keepCode(asked.keyword, code)
      searching.value = false
    },
    /** another tab was chosen */
    pick: () => void load(),
  }
}
