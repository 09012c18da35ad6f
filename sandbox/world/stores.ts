import type { World } from '.'
import { activities } from './activities'
import { afterSales } from './aftersale/store'
import { applications } from './applications'
import { banners } from './banners'
import { contacts } from './contacts'
import { courseLibrary } from './courseLibrary'
import { courses } from './courses'
import { exits } from './exits'
import { goods } from './goods'
import { history } from './history'
import { materials } from './materials'
import { shopOffers } from './memberShop'
import { messages } from './messages'
import { announcements } from './messages/announcements'
import { cards } from './money/cards'
import { cartCashier } from './money/cartOrders'
import { ledger } from './money/ledger'
import { orders } from './orders/store'
import { incentives } from './incentives'
import { invoices } from './invoices'
import { monthlyDraw } from './monthlyDraw'
import { people } from './people'
import { promotion } from './promotion'
import { promotionTasks } from './promotionTasks'
import { quiz } from './quiz'
import { receiving } from './receiving'
import { sources } from './sources'
import { winnings } from './winnings'

/** What a journey may arrange before it starts; a new kind of thing gets its line here. */
const rooms = {
  people,
  goods,
  receiving,
  orders,
  money: ledger,
  cards,
  cartCashier,
  afterSales,
  banners,
  messages,
  announcements,
  materials,
  sources,
  activities,
  promotion,
  promotionTasks,
  incentives,
  history,
  winnings,
  quiz,
  monthlyDraw,
  exits,
  shopOffers,
  invoices,
  contacts,
  applications,
  courses,
  courseLibrary,
}

export type Stores = { [Name in keyof typeof rooms]: ReturnType<(typeof rooms)[Name]> }

/** The rooms of one world by name, each built when it is first looked at: `stores(world).people`. */
export const stores = (world: World) =>
  new Proxy({} as Stores, { get: (_none, name) => rooms[name as keyof Stores](world) })
