import type { Code, UnreadList } from '@rules/codes'
import { askList, askService } from '@/common/askService'
import { signed } from '@/common/who'
import type { LotteryTimes } from './useLottery'

/** What can be won in a period of the daily lottery. */
export interface LotteryPrize {
  /** the period, and the number that people know it by */
  itemid: Code
  stage: Code
  name: string
  /** the pictures, or the text of their list */
  mall_pic?: string[] | string
  mall_thumb: string
  mall_title: string
  mall_yprice: Code
  /** 2: a red packet, which needs no address */
  prize_type?: Code
}

export interface LotteryPeriod extends LotteryPrize, LotteryTimes {
  /** when it is drawn */
  open?: string
  /** 1 each: closed, drawn, the user takes part, and the prize can be had through friends as well */
  is_close?: Code
  isopened?: Code
  isjoin?: Code
  zero_setting?: Code
  /** who takes part, and in the two others together who asks friends */
  joinsum?: Code
  base?: Code
  zero_user?: Code
}

/** A period that hasn't begun. */
export interface NextPeriod extends LotteryPrize {
  start: string
  /** seconds until then */
  countdown: Code
  start_subscribe_status?: Code
  subscribe_count: Code
}

export interface LotteryAnswer {
  first?: UnreadList<LotteryPeriod>
  others?: UnreadList<NextPeriod>
  /** who has won what in the period before */
  prize_user?: UnreadList<{ passport: string; name: string }>
  highworth_zero?: { can_zero?: Code; vip?: Code }
  odds_card_num?: Code
  /** cards that soon can't be used any more */
  advent_odds_card?: { num?: Code; name?: string; hour?: Code }
}

/** The running period and what lies around it: nothing without an answer, empty while nothing runs. */
export async function askLottery(): Promise<LotteryAnswer | undefined> {
  const { ok, data } = await askService<LotteryAnswer>(
    'promotionhighworth/actlist',
    { ...signed('username', 'app'), version: 2 },
    { refusal: false },
  )
  return ok ? data || {} : undefined
}

/** The pictures of a prize; records have them as the text of a list. */
export function prizePictures({ mall_pic }: Pick<LotteryPrize, 'mall_pic'>): string[] {
  if (Array.isArray(mall_pic)) return mall_pic
  try {
    const list: unknown = JSON.parse(mall_pic || '[]')
    return Array.isArray(list) ? list : []
  } catch {
    return []
  }
}

/** What the user has won and can tell of. */
export interface WonPrize {
  /** the period */
  actid: Code
  mall_title: string
  mall_thumb: string
}

export const askWonPrizes = () =>
  askList<WonPrize>('promotionhighworth/prizelist', signed('username', 'app'))
