import { type Call, type Endpoints, type Reply, forAnyone } from './endpoint'

/** One advertisement; a tap on it is a navigation command. */
export interface Advertisement {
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

export const advertisements: Endpoints = {
  'ad/list': forAnyone((call) => ({ data: { ad: fill(call.text('adid'), call) } })),
  'mall/index': forAnyone((call) => ({ data: fill(call.text('adid'), call) })),
}

/** The list of one slot alone, as `news/list` and `mall/list` give it. */
export function slotAnswer(call: Call): Reply {
  const slot = call.text('adid')
  return { data: { ad: fill(slot, call)[slot] ?? [] } }
}

/** The lists of the slots named in a text such as "72,73", by slot. */
export function fill(names: string, { areas, settings: { pictureBase } }: Call) {
  const lists = names.split(',').map((slot) => {
    const found = areas.flatMap(({ advertisements: slots = {} }) =>
      Object.hasOwn(slots, slot) ? slots[slot] : [],
    )
    return [slot, found.map((one) => describe(one, pictureBase))] as const
  })
  return Object.fromEntries(lists.filter(([, found]) => found.length))
}

function describe({ picture, ...advertisement }: Advertisement, pictureBase: string) {
  const command = { introduce: '', url: '', note: '', image_alt: '', ...advertisement }
  return { ...command, image_src: `${pictureBase}/${picture}` }
}
