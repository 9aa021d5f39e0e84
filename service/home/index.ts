import type { Area } from '../area'
import { drawings } from './drawings'
import { homeTab } from './home'
import { myDrawings } from './myDrawings'

export const home: Area = {
  endpoints: homeTab,
  drawings: { ...drawings, ...myDrawings },
  advertisements: {
    /** over the whole app for three seconds after its start */
    85: [
      {
        aid: '851',
        picture: 'ad/launch.png',
        introduce: 'navt',
        image_url: '/pages/yuyue/yuyue',
      },
    ],
    /** pops up over the home tab */
    71: [{ aid: '711', picture: 'ad/newcomer.png', introduce: 'coupon', url: 'newcomer' }],
    /** the personal centre */
    102: [
      {
        aid: '1021',
        picture: 'ad/my.png',
        introduce: 'navt',
        url: '/pages/huanaixinYuyue/huanaixinYuyue',
      },
      { aid: '1022', picture: 'ad/my2.png', introduce: 'navt', url: '/pages/bookyuyue/bookyuyue' },
    ],
  },
}
