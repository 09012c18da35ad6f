import { dayFrom, stamp } from '../calendar'
import { women } from './identity'
import type { World } from '..'

/** Who brings others in: distributors and busy shopkeepers. */
const referrers = [10000002, 10000304, 10000003, 10000008, 10000002, 10000405, 10000004, 10000301, 10000002, 10000303]
const families = [...'韩沈蒋冯曹彭董袁唐谢宋许邓汪姚贾顾万钱陶']
const firstId = 10000140

/** People who will open a shop while days pass, two a month at first: their ids, their names, when they come and by whom. */
export const arrivals = (world: World) => Array.from({ length: 60 }, (_, i) => ({
  peopleId: firstId + i,
  nickName: families[(i * 7) % families.length]! + women[(i + Math.floor(i / families.length)) % women.length]!,
  referrerId: referrers[i % referrers.length]!,
  time: stamp(dayFrom(world, 4 + (i < 24 ? i * 15 : 360 + (i - 24) * 45) + ((i * 5) % 7), `${10 + ((i * 7) % 11)}:${10 + ((i * 13) % 50)}`)),
}))
