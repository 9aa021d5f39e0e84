import type { Code, UnreadList } from '@rules/codes'
import { readTime } from '@rules/dates'

/** How tall the tree is between two amounts of water, and the coins that are shared out then. */
export interface Stage {
  min_num: Code
  /** "∞" for the last stage */
  max_num: Code
  /** "0" for none */
  credit_num: Code
  target_image: string
}

/** Where the shared tree stands. */
export interface Campaign {
  itemid: Code
  start_date: string
  end_date: string
  /** from the last stage down to the first */
  step: Stage[]
  now_needs: Code
  /** what is collected, such as drops */
  need_alias: string
  need_image: string
  /** "1": the user may water today */
  can_qiandao: Code
  user_list?: UnreadList<{ passport: string; need_amount: Code; date_time: string }>
  bg_color: string
  bg_pic: string
  /** HTML about what can be won */
  detail: string
  heart_ratio: Code
}

/** The same as the service tells it. */
export type CampaignAnswer = Omit<Campaign, 'step'> & { step?: UnreadList<Stage> }

export function isOutside({ start_date, end_date }: Campaign, now: number): boolean {
  return now >= readTime(end_date) || now < readTime(start_date)
}

/**
 * The stage that has been reached, and how the bar shows it: its length and pointer, and the places
 * of the stages below, all in percent.
 */
export function measure({ step, now_needs }: Pick<Campaign, 'step' | 'now_needs'>) {
  const now = Number(now_needs) || 0
  const last = step.length - 1
  const bounds = step.map(({ min_num, max_num }) => ({
    min: Number(min_num) || 0,
    max: String(max_num) === '∞' ? Infinity : Number(max_num) || 0,
  }))
  const found = bounds.findLastIndex(({ min, max }, place) => place && now >= min && now <= max)
  const currentStage = now ? Math.max(0, found) : Math.max(0, last)
  /** of each stage but the highest */
  const places = bounds.slice(1).map(({ max }) => (max / (bounds[0].min || 1)) * 50)

  const { min, max } = bounds[currentStage] ?? { min: 0, max: 1 }
  const base = currentStage === last ? 0 : places[currentStage]
  const start = currentStage === last ? 0 : min
  const share = max === Infinity ? 1 : (now - start) / (max - start || 1)
  const barlength = Math.min(100, base + share * (100 - base))
  const markers = places
    .map((place, index) => ({ place, number: last - index }))
    .slice(currentStage)
  return { currentStage, barlength, sjbarlength: Math.min(91, Math.max(4, barlength)), markers }
}
