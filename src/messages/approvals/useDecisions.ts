import { shallowReactive } from 'vue'
import { tellChange } from '@/core/screens/changes'
import { Failure } from '@/core/servers/http'
import { sameId, text, type Id } from '@/core/values/record'
import { once } from '@/core/servers/requests'
import { useSettling } from '@/core/servers/settling'
import { $tool } from '@/core/screens/tool'
import type { List } from '@/ui/list/list'
import { recount } from '../unread'
import { agree, listCustomerApplications, overrule, refuse, type Application } from './api'
import type { Decision } from './rules'

const done: Partial<Record<Decision['does'], string>> = { agree: '已同意', refuse: '已拒绝', overrule: '已驳回' }
/** Somebody else may have decided otherwise. */
async function isDecided({ id, peopleId }: Application, does: Decision['does']) {
  const found = (await listCustomerApplications({ number: 1, size: 20 }, { keyword: text(peopleId) })).find((one) => sameId(one.id, id))
  // one that isn't found says nothing
  if (!found) throw new Failure({})
  return (does === 'agree' ? [1, 4] : [2, 3]).includes(Number(found.auditStatus))
}

/**
 * What a member decides on the applications of a list, one decision at a time for each. What is decided leaves the list; each
 * call rejects where nothing was, without a word where the member knows why.
 */
export function useDecisions(list: List<Application>, lookUp: (peopleId: string) => void) {
  const underWay = shallowReactive(new Map<Id, Decision['does']>())

  async function decide<S>(does: Decision['does'], one: Application, question: { message?: string; title: string } | undefined, words: S, send: (one: Application, words: S) => Promise<string>) {
    if (underWay.has(one.id)) throw new Failure({})
    underWay.set(one.id, does)
    try {
      // silent: a reason that was written for it stays
      if (question && !(await $tool.showConfirm(question.message ?? '', { title: question.title }))) throw new Failure({})
      const settle = useSettling(`decision on ${one.id}`, { word: '审核', isDone: () => isDecided(one, does) })
      $tool.showMessage((await settle({ does, words }, (sent) => send(one, sent.words))) || done[does])
      list.remove(one.id)
      tellChange('application', one.id)
      if (does === 'agree') tellChange('member')
      recount('applications').catch(() => undefined)
    } catch (error) {
      if (!(error instanceof Failure) || error.code !== 'E888') throw error
      if (await $tool.showConfirm('您审核的数据有更新，请查看最新版本后重新审核', { title: '', confirm: '查看' })) lookUp(text(one.peopleId))
      throw new Failure({})
    } finally {
      underWay.delete(one.id)
    }
  }

  return {
    underWay: ({ id }: Application) => underWay.get(id),
    agree: once((one: Application, disabledFlag: 0 | 1 | '' = '') => decide('agree', one, { title: '确认同意吗？' }, disabledFlag, agree)),
    refuse: (one: Application, reason: string) =>
      decide(
        'refuse', one, one.tryStatus === '0' ? { title: '温馨提示', message: '一旦拒绝，该试用客户只能通过338或残疾人入驻，确认拒绝吗？' } : undefined,
        reason, refuse,
      ),
    overrule: (one: Application, reason: string) =>
      decide('overrule', one, { title: '温馨提示', message: '驳回后，试用客户可重新提交，确认驳回吗？' }, reason, overrule),
  }
}
