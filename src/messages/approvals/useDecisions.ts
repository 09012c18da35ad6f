import { shallowReactive } from 'vue'
import { Failure } from '@/core/http'
import { text, type Id } from '@/core/record'
import { once } from '@/core/requests'
import { $tool } from '@/core/tool'
import type { List } from '@/ui/list/list'
import { recount } from '../unread'
import { agree, overrule, refuse, type Application } from './api'

/** What a member decides on the applications of a list, one decision at a time for each. What is decided leaves the list. */
export function useDecisions(list: List<Application>, lookUp: (peopleId: string) => void) {
  const underWay = shallowReactive(new Set<Id>())

  async function decide(one: Application, question: { message?: string; title: string } | undefined, send: () => Promise<string>) {
    if (underWay.has(one.id)) return
    underWay.add(one.id)
    try {
      if (question && !(await $tool.showConfirm(question.message ?? '', { title: question.title }))) return
      $tool.showMessage(await send())
      list.remove(one.id)
      recount('applications').catch(() => undefined)
    } catch (error) {
      if (!(error instanceof Failure) || error.code !== 'E888') throw error
      if (await $tool.showConfirm('您审核的数据有更新，请查看最新版本后重新审核', { title: '', confirm: '查看' })) lookUp(text(one.peopleId))
    } finally {
      underWay.delete(one.id)
    }
  }

  return {
    isUnderWay: ({ id }: Application) => underWay.has(id),
    agree: once((one: Application, disabledFlag: 0 | 1 | '' = '') => decide(one, { title: '确认同意吗？' }, () => agree(one, disabledFlag))),
    refuse: (one: Application, reason: string) =>
      decide(
        one, one.tryStatus === '0' ? { title: '温馨提示', message: '一旦拒绝，该试用客户只能通过338或残疾人入驻，确认拒绝吗？' } : undefined,
        () => refuse(one, reason),
      ),
    overrule: (one: Application, reason: string) =>
      decide(one, { title: '温馨提示', message: '驳回后，试用客户可重新提交，确认驳回吗？' }, () => overrule(one, reason)),
  }
}
