import type { Endpoints } from './endpoint'
import { coinGoods } from './mallGoods'

/** One advertisement; a tap on it is a navigation command. */
interface Advertisement {
  aid: string
  /** below the picture base */
  picture: string
  /** the command's name and its target */
  introduce?: string
  url?: string
  /** the target of the launch advertisement, which has no `url` */
  image_url?: string
  /** the community tab, and the colour of the title bar */
  note?: string
  image_alt?: string
}

/** What each advertisement slot shows. */
const slots: Record<string, Advertisement[]> = {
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
}

export const advertisements: Endpoints = {
  'ad/list': ({ text, settings }) => ({ data: { ad: fill(text('adid'), settings.pictureBase) } }),
  /** the list of one slot alone; without a slot, goods of the mall */
  'mall/list'(call) {
    const { text, settings } = call
    if (!text('adid')) return { data: coinGoods(call) }
    const ad = fill(text('adid'), settings.pictureBase)[text('adid')]
    return { data: { ad } }
  },
  'mall/index': ({ text, settings }) => ({ data: fill(text('adid'), settings.pictureBase) }),
}

/** The lists of the slots named in a text such as "72,73", by slot. */
export function fill(names: string, pictureBase: string) {
  const lists = names
    .split(',')
    .filter((slot) => Object.hasOwn(slots, slot))
    .map((slot) => [slot, slots[slot].map((one) => describe(one, pictureBase))])
  return Object.fromEntries(lists)
}

function describe({ picture, ...advertisement }: Advertisement, pictureBase: string) {
  const command = { introduce: '', url: '', note: '', image_alt: '', ...advertisement }
  return { ...command, image_src: `${pictureBase}/${picture}` }
}
