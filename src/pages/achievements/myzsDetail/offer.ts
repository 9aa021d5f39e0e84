import { isOn } from '@rules/codes'
import type { Medal } from '@/common/achievements/medals'

/** Whether the last day of a medal's activity is over. */
export function hasEnded({ end = '' }: Pick<Medal, 'end'>, now: number): boolean {
  return Date.parse(`${end.replaceAll('-', '/')} 23:59:59`) < now
}

/**
 * What can be done about a medal: `share` it, `earn` it, become a `partner` for it, or nothing any
 * more since it is `gone`. Some offer nothing at all.
 */
export function medalOffer(
  { isget, mid, end }: Pick<Medal, 'isget' | 'mid' | 'end'>,
  now: number,
): 'share' | 'earn' | 'partner' | 'gone' | undefined {
  const kind = Number(mid)
  if (isOn(isget)) return 'share'
  if (kind === 7) return hasEnded({ end }, now) ? 'gone' : 'earn'
  if ([3, 8, 9, 11].includes(kind)) return 'gone'
  if ([1, 4].includes(kind)) return undefined
  return kind === 12 ? 'partner' : 'earn'
}
