import type { UnreadList } from '@rules/codes'
import { askPart } from '../askService'
import { readList } from '../readAnswer'
import { who } from '../who'

/** What a user has done and won so far. */
export interface Attainment {
  avatar: string
  passport: string
  all_co2e: number | string
  regdays: number | string
  /** the share of all users that the user surpasses */
  cj_percent: string
  /** medals won, and how many there are */
  medelcount: number
  all_medalcount: number
  /** the addresses of a few medals' pictures */
  show_medals: string[]
  /** a few words about a medal that can be had right now, or the empty text */
  exchange_medal_label: string
  /** certificates won */
  zhengshucount: number
}

type AttainmentAnswer = Partial<Omit<Attainment, 'show_medals'>> & {
  show_medals?: UnreadList<string>
}

const noAttainment: Attainment = {
  avatar: '',
  passport: '',
  all_co2e: 0,
  regdays: 0,
  cj_percent: '',
  medelcount: 0,
  all_medalcount: 0,
  show_medals: [],
  exchange_medal_label: '',
  zhengshucount: 0,
}

/** Asks what the user has achieved; a guest gets the pictures. */
export async function askAttainment(): Promise<Attainment | undefined> {
  const request = { ...who('username', 'auth', 'app'), merchant_id: 1 }
  const found = await askPart<AttainmentAnswer>('user/attainment', request, { byData: true })
  return found && { ...noAttainment, ...found, show_medals: readList(found.show_medals) }
}
