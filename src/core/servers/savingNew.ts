import { sameId, text, type Id } from '../values/record'
import { useSettling } from './settling'

interface Named {
  id: Id
  name: string
}
interface New {
  name: string
  /** those of its name that were there before it */
  before: Id[]
  /** tells it from another of its name */
  trace: number
}

/** Changes with each word of what is sent, which is too long to be kept itself. */
export const traceOf = (sent: object) => [...JSON.stringify(sent)].reduce((sum, char) => (Math.imul(sum, 31) + char.codePointAt(0)!) | 0, 0)
const bare = (name: string) => name.replace(/\s/g, '')

/**
 * Saves a new record once. It has no id yet, so after a lost answer one of its name that wasn't there before tells that it was saved.
 *   const saveNew = useSavingNew('goods', findGoods)
 *   $tool.showMessage(await saveNew(goods.goodsName, goods, saveGoods))
 */
export function useSavingNew(kind: string, find: (name: string) => Promise<Named[]>) {
  const idsOf = async (name: string) => (await find(name)).filter((one) => bare(one.name) === bare(name)).map(({ id }) => id)
  const settle = useSettling<New>(`new ${kind}`, {
    word: '保存',
    isDone: async ({ name, before }) => (await idsOf(name)).some((id) => !before.some((one) => sameId(one, id))),
  })
  let known: Pick<New, 'name' | 'before'> | undefined

  return async <S extends object>(name: string, sent: S, send: (sent: S) => Promise<string | void>) => {
    if (known?.name !== name) known = { name, before: await idsOf(name) }
    try {
      return text(await settle({ ...known, trace: traceOf(sent) }, () => send(sent))) || '保存成功'
    } catch (error) {
      // what became of it is known, and others may have come since
      if (!settle.isOpen()) known = undefined
      throw error
    }
  }
}
