import { type Code, isCode } from '@rules/codes'
import { addressBelow } from '@/platform/settings'
import { askList } from '../askService'
import { open, urlclick } from '../routes'
import { signed } from '../who'

/** Goods that are cheaper for people who buy them together. */
export interface Activity {
  id: Code
  /** of the goods behind it */
  mall_id: Code
  thumb: string
  title: string
  /** in yuan: for a group, and alone */
  collage_price: Code
  integral: Code
  /** how many people make a group, and how many have joined so far */
  p_num: Code
  ordernum: Code
  /** 1: the pieces that `remain` are told in place of the time that is left */
  show_type?: Code
  remain?: Code
  /** such as "2026-12-24 18:00:00"; empty: it doesn't end */
  end_date?: string
  /** who waits in a group that can be joined */
  collage?: Person | ''
}

export interface Person {
  username: string
  passport: string
}

/** What all calls about group buys say. */
export const groupValues = () => ({ ...signed(), merchant_id: 1 })

/** Level 1 are the activities with little time or stock, 2 all, 3 those beside another. */
export function askActivities(level: 1 | 2 | 3, values: Record<string, Code> = {}) {
  const request = { level, ...values, ...groupValues() }
  return askList<Activity>('promotioncollage/list', request, {
    byData: isCode(values.page ?? 1, 1),
  })
}

export function openActivity({ id, mall_id }: Pick<Activity, 'id' | 'mall_id'>): void {
  const query = { itemid: String(id), mall_id: String(mall_id) }
  void open('/pages/gooddetails/gooddetails', query)
}

export function openGroupRules(): void {
  urlclick(addressBelow('h5Base', '/mobile/h5/ptgz.html'))
}

/** The values of an option, such as "红|蓝". */
export function readOptions(text = ''): string[] {
  return text.split('|').filter((value) => value.trim())
}
