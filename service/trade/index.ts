/*
 * Merges four trades into the one area that the service takes in. Endpoints and drawings are
 * joined by object spread, so their keys have to differ between trades: a later trade would
 * silently replace an earlier one's entry. Payments come from home services alone, and settling
 * from phones alone.
 */
import type { Area } from '../area'
import { applianceDrawings } from './appliances/drawings'
import { appliances } from './appliances/endpoints'
import { serviceDrawings } from './homeServices/drawings'
import { homeServices, servicePayments } from './homeServices/endpoints'
import { luxuryDrawings } from './luxury/drawings'
import { luxury } from './luxury/endpoints'
import { phoneDrawings } from './phones/drawings'
import { phones } from './phones/endpoints'
import { settlePhones } from './phones/orders'

export const trade: Area = {
  endpoints: { ...phones, ...luxury, ...appliances, ...homeServices },
  payments: servicePayments,
  settle: settlePhones,
  drawings: { ...phoneDrawings, ...luxuryDrawings, ...applianceDrawings, ...serviceDrawings },
  tiles: {
    across: [{ aid: '2013', picture: 'home/phones.png', url: '/pages/mobileyuyue/mobileyuyue' }],
  },
  advertisements: {
    /** on the page that follows the sale of a phone */
    88: [{ aid: '881', picture: 'ad/clothes.png', introduce: 'navt', url: '/pages/yuyue/yuyue' }],
  },
}
