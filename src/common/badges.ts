import { reactive, watch } from 'vue'
import { isCode } from '@rules/codes'
import { setIconBadge } from '@/platform/badge'
import { listen } from '@/platform/events'
import { askService, type Reply } from './askService'
import { user } from './user'
import { signed, who } from './who'

declare module '@/platform/events' {
  interface AppEvents {
    /** a tab is shown, or a user has come or gone: what the tabs show of the account is asked for again */
    freshen: { mes: boolean }
  }
}

/** What waits for the user. All tabs share it. */
export const badges = reactive({
  /** unread messages, and how many there are of each type */
  messages: 0,
  messagesByType: {} as Record<string, number>,
  /** benefits in the card pack … */
  welfare: 0,
  /** … and those that are new there */
  gifts: 0,
})

const nothing = { messages: 0, messagesByType: {}, welfare: 0, gifts: 0 }

let newest = 0

watch(
  () => user.value?.username,
  () => {
    newest++
    Object.assign(badges, nothing)
    setIconBadge(0)
  },
  // before the next user's counts are asked for
  { flush: 'sync' },
)

listen('freshen', async ({ mes }) => {
  if (mes && (await loadMessageCounts('加载中'))) await loadWelfare()
})

/**
 * Asks how many messages are unread, with a loading indicator where that has a text; false when there
 * was no answer, or a newer question.
 */
export async function loadMessageCounts(loading?: string): Promise<boolean> {
  if (!user.value) return false
  const turn = ++newest
  const news = await askService<{
    news_all_count?: number
    news_count?: Record<string, number>
  }>('internalmessage/news', signed('username', 'app'), {
    refusal: false,
    loading,
    anywhere: true,
  })
  if (turn !== newest || news.isLost) return false
  showMessageCounts(news.data?.news_all_count, news.data?.news_count)
  return true
}

/** All messages are read; an answer on its way was counted before that. */
export function clearMessageCounts(): void {
  newest++
  showMessageCounts()
}

function showMessageCounts(all: number | string = 0, byType: Record<string, number> = {}): void {
  badges.messages = Math.max(0, Number(all) || 0)
  badges.messagesByType = byType
  setIconBadge(badges.messages)
}

interface Welfare extends Reply<unknown> {
  welfarecounts?: number
  /** `clickstatus` is "0" until the user has looked at the new benefits */
  welfaredata?: { num: number; clickstatus: string | number }
}

/** Asks what waits in the card pack. */
export async function loadWelfare(): Promise<void> {
  const turn = newest
  const request = { merchant_id: 1, ...who('username', 'app', 'appkey') }
  const answer: Welfare = await askService('brand/brandlist', request, {
    refusal: false,
    anywhere: true,
  })
  if (turn !== newest || !answer.ok) return
  const { num, clickstatus } = answer.welfaredata ?? { num: 0, clickstatus: '' }
  badges.welfare = Number(answer.welfarecounts) || 0
  badges.gifts = isCode(clickstatus, 0) ? Number(num) : 0
}
