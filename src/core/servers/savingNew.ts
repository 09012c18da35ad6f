import { text, type Id } from '../values/record'
import { bare } from '../values/text'
import { useSettling } from './settling'

interface Named {
  id: Id
  name: string
}

/**
 * Saves a new record once. It has no id yet, so after a lost answer one of its name that wasn't there before tells that it was saved.
 *   const saveNew = useSavingNew('goods', ({ goodsName }: { goodsName: string }) => goodsName, findGoods)
 *   $tool.showMessage(await saveNew(goods, saveGoods))
 */
export function useSavingNew<Sent extends object>(kind: string, nameOf: (sent: Sent) => string, find: (name: string) => Promise<Named[]>) {
  const settle = useSettling(`new ${kind}`, {
    word: '保存',
    keeps: (sent: Sent) => ({ name: nameOf(sent) }),
    names: (sent) => [bare(nameOf(sent))],
    find: async ({ name }) => (await find(name)).map((one) => ({ id: one.id, isIt: async () => bare(one.name) === bare(name) })),
  })
  const save = async <S extends Sent>(sent: S, send: (sent: S) => Promise<string | void>) => text(await settle(sent, send)) || '保存成功'
  return Object.assign(save, { lookAhead: settle.lookAhead })
}
