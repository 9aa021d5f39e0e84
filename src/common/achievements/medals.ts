import type { UnreadList } from '@rules/codes'
import { askPart } from '../askService'
import { readList } from '../readAnswer'
import { signed } from '../who'

export interface Medal {
  itemid: string
  /** the kind: 7 belongs to an activity, 12 to partners … */
  mid: string | number
  name: string
  level?: number | string
  /** 1 when the user has it */
  isget: number | string
  /** lit and unlit */
  thumb1: string
  thumb2: string
  description: string
  /** set when there is a progress to show: `counts` of `standard` */
  schedule?: number | string
  counts: number | string
  standard: number | string
  /** stands in place of the progress */
  content: string
  /** the day on which the user got it */
  gettime: string
  /** first and last day of its activity */
  begin?: string
  end?: string
  /** the command that leads to where it can be earned */
  method: string
  url: string
}

export interface MedalGroup {
  title: string
  counts: number
  /** how many of them the user has */
  get_counts: number
  lists: Medal[]
}

/** A medal that was lit since the user looked last. */
export interface NewMedal {
  name: string
  level: number | string
  thumb1: string
  description: string
  content: string
  date: string
}

export interface NewMedals {
  count: number
  list: NewMedal[]
}

interface MedalList {
  sort: MedalGroup[]
  newlist: NewMedals
}

interface MedalAnswer {
  sort?: UnreadList<Omit<MedalGroup, 'lists'> & { lists: UnreadList<Medal> }>
  newlist?: { count?: number; list?: UnreadList<NewMedal> }
}

/** Asks for all medals and what the user has of them. */
export async function askMedals(): Promise<MedalList | undefined> {
  const request = signed('username', 'app')
  const found = await askPart<MedalAnswer>('promotionmedal/grouplist', request, { byData: true })
  if (!found) return undefined
  const list = readList(found.newlist?.list)
  return {
    sort: readList(found.sort).map((group) => ({ ...group, lists: readList(group.lists) })),
    newlist: { count: found.newlist?.count ?? list.length, list },
  }
}

/** How much of a progress bar is filled, in percent. */
export function filled(counts: number | string, standard: number | string): number {
  const [done, goal] = [Number(counts), Number(standard)]
  return done < goal ? (done / goal) * 100 : 100
}
