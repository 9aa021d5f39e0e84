import type { Code, UnreadList } from '@rules/codes'
import { askPart } from '@/common/askService'
import type { TaskLink } from '@/common/taskLink'
import { signed } from '@/common/who'

/** A task that raises the growth value. */
export interface TaskRow extends TaskLink {
  image: string
  title: string
  /** 2: its progress is shown */
  period_type: Code
  counter: Code
  period_num: Code
  describe: string
  award: Code
  /** "share", or "completebook" for the weight that was handed in */
  type: string
  button: string
}

interface BaseItem {
  title: string
  describe: string
  award: Code
}

/** The growth value and what it is made of. */
interface Growth {
  growths: Code
  base_growth: Code
  growth: Code
  vip_expire_tip: string
  base_task: {
    brandorder: {
      growth: Code
      list: UnreadList<BaseItem & { type: string; is_done: Code; button: string }>
    }
    information: { growth: Code; list: UnreadList<BaseItem>; is_done: Code; button: string }
    reputation: { growth: Code; describe: string; button: string }
  }
  growth_task: { day: UnreadList<TaskRow> }
}

export async function askGrowth(): Promise<Growth | undefined> {
  const request = { ...signed('username', 'app'), merchant_id: '1' }
  const growth = await askPart<Growth>('membervip/growth', request)
  return growth?.growth_task && growth.base_task && growth
}
