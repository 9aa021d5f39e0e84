import type { Area } from '../area'
import { addressBook } from './addresses'
import { afterBooking } from './afterBooking'
import { form } from './form'
import { drawings } from './drawings'
import { offers } from './offers'
import { pickupRegions } from './pickupRegions'
import { successDrawings } from './successDrawings'

export const booking: Area = {
  endpoints: { ...addressBook, ...form, ...offers, ...pickupRegions, ...afterBooking },
  drawings: { ...drawings, ...successDrawings },
  advertisements: {
    /** over the page that follows a booking … */
    30: [{ aid: '301', picture: 'ad/mall.png', introduce: 'mall', url: '/pages/mall/mall' }],
    /** … and on it, after one that brings something new */
    39: [
      {
        aid: '391',
        picture: 'ad/renewals.png',
        introduce: 'navt',
        url: '/pages/mallyuyue/mallyuyue',
      },
    ],
  },
}
