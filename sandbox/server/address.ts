import { people } from '../world/people'
import { regions } from '../world/regions'
import type { Answers } from './answer'

export const address: Answers = {
  'GET /region/list/all': ({ world }) => regions(world).tree,
  'GET /region/provinceList': ({ world }) => regions(world).below(),
  'GET /region/cityList': ({ world, query }) => regions(world).below(query.regionCode),
  'GET /region/areaList': ({ world, query }) => regions(world).below(query.regionCode),

  'GET /api/user/idInfo': ({ world, peopleId }) => {
    const { identity } = people(world).get(peopleId)
    return { idAuth: identity !== null, realName: null, idType: null, idNo: null, ...identity }
  },
}
