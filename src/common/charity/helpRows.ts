import type { UnreadList } from '@rules/codes'
import { askList } from '@/common/askService'
import { signed } from '@/common/who'

/** What the user gave to a group of the first generation's projects. */
export interface HelpRow {
  thumb: string
  title: string
  hearts: number | string
  /** the group */
  class: string
  /** the certificates, each with the id of its project */
  zhengshu: UnreadList<{ zid: string; zhengshu: string }>
}

export function askHelpRows(): Promise<HelpRow[] | undefined> {
  return askList('promotionzhenzhu/helplist', { ...signed('username'), version: 2 })
}
