import { room } from '.'
import { goods } from './goods'

/** Pictures and texts that members advertise goods with, in groups. */
export const materials = room((world) => {
  const groups = goods(world).categories().map(({ id, name }) => ({ id: 700 + id, groupName: `${name}素材` }))
  const rows = goods(world).listed()
    .filter((one) => one.hotDate)
    .flatMap((one) => [1, 2, 3].map((n) => ({ id: one.id * 10 + n, goodsId: one.id, groupId: 700 + one.goodsCategoryId })))
  return {
    rows,
    groupOf: (goodsId: number) => groups.find((group) => group.id === rows.find((row) => row.goodsId === goodsId)?.groupId),
  }
})
