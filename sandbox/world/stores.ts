import type { World } from '.'
import { activities } from './activities'
import { afterSales } from './aftersale/store'
import { agreements } from './agreements'
import { applications } from './applications'
import { banners } from './banners'
import { buyers } from './buyers'
import { deposits } from './deposits'
import { contacts } from './contacts'
import { courseLibrary } from './courseLibrary'
import { courses } from './courses'
import { exits } from './exits'
import { feedback } from './feedback'
import { goods } from './goods'
import { history } from './history'
import { ledgers } from './ledgers'
import { materials } from './materials'
import { shopOffers } from './memberShop'
import { messages } from './messages'
import { announcements } from './messages/announcements'
import { cards, payPasswords } from './money/cards'
import { cartCashier } from './money/cartOrders'
import { coupons } from './money/coupons'
import { ledger } from './money/ledger'
import { orders } from './orders/store'
import { incentives } from './incentives'
import { internships } from './internships'
import { invoices } from './invoices'
import { monthlyDraw } from './monthlyDraw'
import { people } from './people'
import { standing } from './people/standing'
import { promotion } from './promotion'
import { promotionTasks } from './promotionTasks'
import { quiz } from './quiz'
import { rankings } from './rankings'
import { receiving } from './receiving'
import { sources } from './sources'
import { velstar } from './velstar'
import { zones } from './zones'
import { winnings } from './winnings'

/** What a journey may arrange before it starts; a new kind of thing gets its line here. */
const rooms = {
  people,
  buyers,
  goods,
  orders,
  money: ledger,
  cards,
  payPasswords,
  coupons,
  cartCashier,
  afterSales,
  agreements,
  banners,
  receiving,
  messages,
  announcements,
  materials,
  sources,
  activities,
  promotion,
  promotionTasks,
  ledgers,
  internships,
  incentives,
  standing,
  rankings,
  velstar,
  history,
  zones,
  winnings,
  quiz,
  monthlyDraw,
  deposits,
  exits,
  shopOffers,
  invoices,
  contacts,
  applications,
  feedback,
  courses,
  courseLibrary,
}

export type Stores = { [Name in keyof typeof rooms]: ReturnType<(typeof rooms)[Name]> }

/** The rooms of one world by name, each built when it is first looked at: `stores(world).people`. */
export const stores = (world: World) =>
  new Proxy({} as Stores, { get: (_none, name) => rooms[name as keyof Stores](world) })
