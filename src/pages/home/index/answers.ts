import type { UnreadList } from '@rules/codes'
import type { Advertisement } from '@/common/advertisement'
import type { LotteryPeriod } from './lottery'

/** What the service answers to the home tab. Any part of it may be missing. */
export interface FirstAnswer {
  actlist?: LotteryPeriod
  /** advertisements by their slot */
  ad?: Record<string, UnreadList<Advertisement> | undefined>
  /** other than 0: the plan for students runs */
  has_zhenzhu?: number | string
}

export interface SecondAnswer {
  gonggao?: Notice
  brandlist?: { brandorder?: Pickup }
}

export interface Notice {
  /** "true": the message is shown */
  gonggao: string
  message: string
}

/** The user's pickup of today. */
export interface Pickup {
  address: string
  brandtime: string
  brandendtime: string
  deliverycompany: string
  expresstel: string
}

/** The latest news of the book club. */
export interface Progress {
  updated_at?: string
  actid?: string | number
  thumb?: UnreadList<string>
  title?: string
}

/** A picture comes as a list of which the first one counts. */
type Picture = UnreadList<{ url: string }>

export type TileAdvertisement = Omit<Advertisement, 'image_src'> & { thumb: string }

/** What the operator sets for the page. */
export interface HomeSettings {
  app_top_setting?: {
    /** behind the header, behind the banner, and in place of the banner's button */
    atmosphere_up_thumb?: Picture
    atmosphere_down_thumb?: Picture
    dynamic_effect_thumb?: Picture
    /** where the banner leads */
    url?: string
  }
  /** pictures in place of the banner's four tiles */
  app_top_icon_setting?: Partial<Record<'icon1' | 'icon2' | 'icon3' | 'icon4', Picture>>
  /** the wide advertisements, and the small ones beside the lottery */
  across_thumb_setting?: UnreadList<TileAdvertisement>
  vertical_thumb_setting?: UnreadList<TileAdvertisement>
  /** the round of the plan for stray animals, and what the book club reads */
  stray_animal_id?: string | number
  sell_title?: string
  nft?: { thumb?: string }
}
