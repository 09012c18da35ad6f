import { text, type Id } from '../values/record'
import { bare } from '../values/text'
import { useSettling } from './settling'

interface Named {
  id: Id
  name: string
}

/**
 * Saves a new record once. It has no id yet, so after a lost answer one of its name that wasn't there before tells that it was saved.
 *   const saveNew = useSavingNew('goods', findGoods)
 *   $tool.showMessage(await saveNew(goods.goodsName, goods, saveGoods))
 */
export function useSavingNew(kind: string, find: (name: string) => Promise<Named[]>) {
  const settle = useSettling<{ name: string }>(`new ${kind}`, {
    word: '保存',
    find: async ({ name }) => (await find(name)).filter((one) => bare(one.name) === bare(name)),
  })
  return async <S extends object>(name: string, sent: S, send: (sent: S) => Promise<string | void>) =>
    text(await settle({ name }, () => send(sent), sent)) || '保存成功'
}
