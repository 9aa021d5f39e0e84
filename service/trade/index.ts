import type { Area } from '../area'
import { phoneDrawings } from './phones/drawings'
import { phones } from './phones/endpoints'

export const trade: Area = {
  endpoints: phones,
  drawings: phoneDrawings,
  advertisements: {
    /** on the page that follows the sale of a phone */
    88: [{ aid: '881', picture: 'ad/clothes.png', introduce: 'navt', url: '/pages/yuyue/yuyue' }],
  },
}
