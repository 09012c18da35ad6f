import { regions } from '../world/regions'
import type { Answers } from './answer'

export const address: Answers = {
  'GET /region/list/all': ({ world }) => regions(world).tree,
  'GET /region/provinceList': ({ world }) => regions(world).below(),
  'GET /region/cityList': ({ world, query }) => regions(world).below(query.regionCode),
  'GET /region/areaList': ({ world, query }) => regions(world).below(query.regionCode),
}
