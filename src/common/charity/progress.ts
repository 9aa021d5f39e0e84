import type { UnreadList } from '@rules/codes'
import { askList } from '@/common/askService'
import { signed } from '@/common/who'

export interface ProgressEntry {
  time?: string
  date?: string
  content: string
  thumb?: UnreadList<string>
}

/** How a cause went on: `acttype` names its family, and `actid` the project where there are several. */
export function askProgress(acttype: string, actid?: string): Promise<ProgressEntry[] | undefined> {
  return askList('promotion/progress', { ...signed(), acttype, ...(actid && { actid }) })
}
