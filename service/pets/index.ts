/*
 * Gathers the endpoints, pictures, sample message and hooks of the pet pages into one Area value.
 * It holds no logic of its own.
 */
import type { Area } from '../area'
import { adoptionPages } from './adoptions'
import { drawings } from './drawings'
import { petPages } from './petPages'
import { pledgePages, settlePledges } from './pledges'
import { strayPages } from './stray'
import { countPickup, countVisit } from './tasks'

/**
 * The endpoint maps are spread in turn: a path found in two of them is answered by the later one.
 * The advertisement's picture must be a key of drawings.
 */
export const pets: Area = {
  endpoints: { ...strayPages, ...petPages, ...adoptionPages, ...pledgePages },
  drawings,
  advertisements: {
    /** below the projects for stray animals */
    80: [
      {
        aid: '801',
        picture: 'ad/lovePets.png',
        introduce: 'navt',
        url: '/pages/lovePets/lovePets',
      },
    ],
  },
  messages: {
    luniao: [
      [
        30,
        true,
        {
          type: '2',
          title: '今天坐地铁了吗',
          subhead: '低碳出行打卡，说到也做到。',
          thumb: 'message/metro.png',
          content: '<p>乘公交、地铁或共享单车时拍张照片，去社区打卡吧。</p>',
          app_url: '/pages/lowCarbonTravel/lowCarbonTravel',
        },
      ],
    ],
  },
  settle: settlePledges,
  onPoint: countVisit,
  onPayout: countPickup,
}
