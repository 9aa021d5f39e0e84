import { reactive } from 'vue'
import { setIconBadge } from '@/platform/badge'
import { listen } from '@/platform/events'
import { askService } from './askService'
import { globalState } from './state'
import { user } from './user'

declare module '@/platform/events' {
  interface AppEvents {
    /** a tab is shown, or a user has come or gone: what the tabs show of the account is asked for again */
    freshen: { mes: boolean }
  }
}

/** What waits for the user: unread messages, and benefit cards with coupons. All tabs share it. */
export const badges = reactive({ messages: 0, welfare: 0 })

let newest = 0

listen('freshen', ({ mes }) => {
  if (mes) void loadBadges()
})

async function loadBadges(): Promise<void> {
  const turn = ++newest
  if (!user.value) {
    Object.assign(badges, { messages: 0, welfare: 0 })
    return
  }
  const { app, appkey } = globalState
  const who = { app, appkey, username: user.value.username }

  const news = await askService<{ news_all_count?: number }>(
    { php: 'internalmessage', action: 'news', ...who, sign_type: 'md5' },
    { refusal: false, loading: '加载中' },
  )
  if (turn !== newest || news.isSucess === undefined) return
  badges.messages = Number(news.data?.news_all_count) || 0
  setIconBadge(badges.messages)

  const welfare = await askService(
    { php: 'brand', action: 'brandlist', merchant_id: 1, ...who },
    { refusal: false },
  )
  if (turn !== newest || !welfare.ok) return
  badges.welfare = Number((welfare as { welfarecounts?: number }).welfarecounts) || 0
}
