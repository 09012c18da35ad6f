import type { RouteRecordRaw } from 'vue-router'
import { routes as account } from './account/routes'
import { routes as activity } from './activity/routes'
import { routes as address } from './address/routes'
import { routes as aftersale } from './aftersale/routes'
import { routes as analytics } from './analytics/routes'
import { routes as checkout } from './checkout/routes'
import { routes as coupons } from './coupons/routes'
import { routes as earnings } from './earnings/routes'
import { routes as goods } from './goods/routes'
import { routes as home } from './home/routes'
import { routes as orderImport } from './import/routes'
import { routes as invoice } from './invoice/routes'
import { routes as learning } from './learning/routes'
import { routes as legal } from './legal/routes'
import { routes as material } from './material/routes'
import { routes as membership } from './membership/routes'
import { routes as messages } from './messages/routes'
import { routes as orders } from './orders/routes'
import { routes as reports } from './reports/routes'
import { routes as shell } from './shell/routes'
import { routes as team } from './team/routes'
import { routes as wallet } from './wallet/routes'
import { routes as workbench } from './workbench/routes'
import { routes as zones } from './zones/routes'

/** Every screen but the tabs, by feature. Loaded when the first of them is wanted, or a moment after the start. */
export const routes: RouteRecordRaw[] = [
  shell, account, home, address, orderImport, orders, coupons, checkout, aftersale, wallet, earnings, goods, team,
  membership, workbench, material, zones, learning, activity, analytics, invoice, messages, reports, legal,
].flat()
