/*
 * Keeps the unread counts of a messages page fresh and clears them on request. Each time the page
 * shows, the counts are loaded for a logged-in user into the shared `badges`, which the clearing
 * then reads and empties.
 */
import { askService } from '@/common/askService'
import { badges, clearMessageCounts, loadMessageCounts } from '@/common/badges'
import { open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { user } from '@/common/user'
import { signed } from '@/common/who'
import { setIconBadge } from '@/platform/badge'
import { showToast } from '@/platform/dialogs'
import { onShow } from '@/platform/page'

export const messageTypes = [
  { title: '系统通知', type: '1', picture: 'image/ali/message/system.png' },
  { title: '订单通知', type: '3', picture: 'image/ali/message/order.png' },
  { title: '活动消息', type: '2', picture: 'image/ali/message/activity.png' },
  { title: '互动消息', type: '4', picture: 'image/ali/message/interaction.png' },
]

export function useXxzx() {
  const { isBusy, once } = useBusy()

  onShow(() => {
    if (user.value) void loadMessageCounts()
  })

  const clearMessage = once(async () => {
    if (!badges.messages) {
      // No request is needed here, but an icon that still shows an older number is set to 0 as
      // well.
      setIconBadge(0)
      return showToast('暂无未读消息')
    }
    const reply = await askService('internalmessage/clear', signed('username', 'app'))
    // After a refusal the counts stay as they were.
    if (!reply.ok) return
    clearMessageCounts()
    showToast('操作成功')
  })

  function goList(position: number): void {
    // The position is an index into `messageTypes`, not a type: position 1 opens type "3".
    const { title, type } = messageTypes[position]
    void open('/pages/xxzxList/xxzxList', { data: JSON.stringify({ title, type }) })
  }

  return { isBusy, clearMessage, goList }
}
