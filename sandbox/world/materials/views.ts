import type { World } from '..'
import { goods, priceFor } from '../goods'
import { canOrder } from '../orders/save'
import { people } from '../people'
import { materials, type Material } from '.'

/** Who made something, as the calls tell it: a member or an official account, never both. */
export function makerOf(world: World, peopleId: number, official: boolean) {
  const { vestId, vestName, vestHeadimgUrl, peopleNickname, peopleIcon, whiteListTitleName } = materials(world).user(peopleId)
  return official
    ? { foundType: 0, vestId, vestName, vestHeadimgUrl, foundPeopleId: null, foundPeopleNickname: '', foundPeopleIcon: '', whiteListTitleName: '' }
    : { foundType: 1, vestId: null, vestName: '', vestHeadimgUrl: '', foundPeopleId: peopleId, foundPeopleNickname: peopleNickname, foundPeopleIcon: peopleIcon, whiteListTitleName }
}

export const groupRow = ({ id, groupName }: { id: number; groupName: string }) => ({ materialGroupId: id, materialGroupName: groupName })

/** A material as this member sees it: flags as text, times down to the minute. */
export function materialRow(world: World, one: Material, viewer: number) {
  const { labels, groups } = materials(world)
  const { id, content, fileList, materialStatus, topFlag, groupTopFlag, submitTime, publishType, publishTime, approveRemarks } = one
  return {
    id, content, fileList, materialStatus, topFlag: `${topFlag}`, groupTopFlag: `${groupTopFlag}`, submitTime: submitTime.slice(0, 16),
    publishType: Number(publishType), publishTime: publishTime.slice(0, 16), approveRemarks, shareTotal: `${one.shareTotal}`,
    ...makerOf(world, one.peopleId, one.official),
    collectFlag: `${Number(one.collectedBy.has(viewer))}`,
    labelList: labels.filter(({ labelId }) => one.labelIds.includes(labelId)),
    detailGroupList: groups.filter((group) => one.groupIds.includes(group.id)).map(groupRow),
  }
}

/** The goods that a material advertises, a goods of several specs by its specs. */
export function goodsOfMaterial(world: World, one: Material, viewer: number) {
  const store = goods(world)
  const { level } = people(world).get(viewer)
  return materials(world).goodsOf(one).flatMap((id) => (store.get(id).goodsType === 2 ? store.specs(id) : [store.get(id)])).map((row) => ({
    goodsId: row.id, goodsName: row.goodsName, goodsImageUrl: row.goodsImageUrl, price: priceFor(row, level), stock: canOrder(world, row) ? store.left(row) ?? -1 : 0,
    combinationId: row.goodsType === 4 ? row.id : null, goodsCategorySpecId: row.goodsCategorySpecId,
    vmInternationalGoodsFlag: row.vmInternationalGoodsFlag,
  }))
}
