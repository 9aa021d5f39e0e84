/*
 * Lists the posts and replies that the user has written and lets them be opened or deleted. Both
 * lists come from `listWritten` and share one way of showing and one of removing; the callers
 * supply the action, the messages and the name of the id. Removing asks the user first, then sends
 * the request and refreshes the list that the entry stood in.
 */
import { ref } from 'vue'
import { deletionDone } from '@rules/answers'
import { type Code, isCode } from '@rules/codes'
import type { Values } from '@rules/signature'
import { askList, askService } from '@/common/askService'
import { renewNumbers } from '@/common/openWishes'
import { open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { useOwnList } from '@/common/useOwnList'
import { who } from '@/common/who'
import { ask, tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'

interface Written {
  itemid: Code
  username: string
  addtime: string
  /** 3 it has passed, 2 it is in review, 1 it was refused for the reason in `note` */
  status: Code
  note?: string
}
interface OwnPost extends Written {
  title: string
  introduce: string
  thumb: string
}
interface OwnReply extends Written {
  /** the post that it stands under */
  tid: Code
  rtitle: string
  /** to whom */
  rpassport: string
  content: string
}

export const states: Record<string, string> = { 3: '已通过', 2: '审核中', 1: '未通过' }

/** "2026-12-24 09:30:00" without its seconds, and without this year. */
export function shortTime(addtime = ''): string {
  // Sixteen characters reach as far as the minutes: "2026-12-24 09:30". During 2026 the first five
  // go as well, which leaves "12-24 09:30". An empty `addtime` stays empty.
  const minutes = addtime.slice(0, 16)
  return minutes.startsWith(`${new Date().getFullYear()}-`) ? minutes.slice(5) : minutes
}

/** All that the user has written, with the state of its review. */
export function useMytopic() {
  const { scrollTo } = usePage()
  const listWritten = <Item extends Written>(action: string) =>
    useOwnList(async (page) => {
      // The first page is asked for without a `page` value, as spreading `false` adds nothing.
      const values: Values = { ...who('auth', 'username'), ...(page > 1 && { page }) }
      return askList<Item>(`club/${action}`, values, { loading: '加载中' })
    })
  const posts = listWritten<OwnPost>('mypublish')
  const replies = listWritten<OwnReply>('myreply')

  const tab = ref(0)
  function taber(next: number): void {
    if (next === tab.value) return
    tab.value = next
    scrollTo(0)
  }

  async function show(one: Written, post: Code, [waiting, refused]: string[]): Promise<void> {
    // Only an entry that has passed opens a page. `post` comes separately because a reply opens
    // the post it stands under, not its own `itemid`.
    if (isCode(one.status, 3)) await open('/pages/tuqzzx/tuqzzx', { itemid: String(post) })
    else await tell(isCode(one.status, 2) ? waiting : refused)
  }
  const showPost = (one: OwnPost) =>
    show(one, one.itemid, ['帖子还在审核中，请通过后再来', '帖子未通过审核，如有疑问请联系客服'])
  const showReply = (one: OwnReply) =>
    show(one, one.tid, ['回复正在审核中，请耐心等待！', '您的回复未通过审核！'])

  const { once } = useBusy()
  const remove = async (
    one: Written,
    name: 'tid' | 'rid',
    list: { refresh: () => Promise<void> },
  ) => {
    if (!(await ask('确定删除吗？'))) return
    renewNumbers('text')
    // The id is the entry's own `itemid` in both cases; its name tells the two apart, `tid` for a
    // post and `rid` for a reply.
    const values = { username: one.username, [name]: one.itemid }
    const { message, isLost } = await askService('club/delete', values, { refusal: false })
    // Success is read from the wording, so the message must equal `deletionDone` exactly. Any
    // other answer that arrives is shown as a failure.
    const isDeleted = message === deletionDone
    if (!isLost) await tell(isDeleted ? message : '删除失败')
    // without an answer, the list shows whether it has gone
    if (isDeleted || isLost) await list.refresh()
  }
  const removePost = once((one: OwnPost) => remove(one, 'tid', posts))
  const removeReply = once((one: OwnReply) => remove(one, 'rid', replies))

  return { tab, taber, posts, replies, showPost, showReply, removePost, removeReply }
}
