/*
 * Loads a post with its comments, lets the user comment, reply, block, report and share, and
 * follows a post's banner. What is being written lives in `writing`, whose fields the page gets as
 * refs. A text passes a blank check, the login, the blank check again and `publish`; then `finish`
 * reloads the page's data and picks the closing words. Commenting, replying and blocking are
 * wrapped by the same `once` and so share `isBusy`.
 */
import { computed, reactive, toRefs } from 'vue'
import { type Code, isCode } from '@rules/codes'
import { myShare } from '@/common/api'
import { askList, askService } from '@/common/askService'
import {
  type CommentAnswer,
  type PostComment,
  type Remark,
  takeComments,
} from '@/common/community/comments'
import { type Post, type PostAnswer, takePost } from '@/common/community/posts'
import { useComment } from '@/common/community/written'
import { asUser, open, trans } from '@/common/routes'
import { globalState } from '@/common/state'
import { useBusy } from '@/common/useBusy'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { usePagedList } from '@/common/usePagedList'
import { signed, who } from '@/common/who'
import { ask, showToast, tell } from '@/platform/dialogs'
import { openElsewhere } from '@/platform/outside'
import { isReturn, onShow, usePage } from '@/platform/page'
import { back } from '@/platform/pages'

export function useTuqzzx() {
  const { query, isShown } = usePage()
  const itemid = query.itemid ?? ''
  const writing = reactive({
    /** the comment, and whether its sheet is open */
    pl: '',
    dfl: false,
    /** the reply, and what it answers */
    repl: '',
    answered: undefined as Remark | undefined,
  })
  const { isBusy, once } = useBusy()
  const { publish, follow } = useComment(itemid)

  const {
    answer: post,
    hasFailed,
    load,
  } = useFreshAnswer(async () => {
    // Copied before the request, so that the answer is judged by how things stood when it was
    // asked for.
    const isQuiet = isReturn
    const request = { itemid, ...who('username', 'app') }
    const options = { refusal: false } as const
    const reply = await askService<{ show?: PostAnswer }>('club/show', request, options)
    if (reply.data?.show) return takePost(reply.data.show)
    // A lost answer says nothing about the post, so only a real answer without one leads to the
    // message and closes the page.
    if (!reply.isLost && isShown.value && !isQuiet) {
      await tell(reply.message || '这篇帖子已经不在了')
      // The user may have left while the dialog was open, and `back` would then close some other
      // page.
      if (isShown.value) void back()
    }
    return undefined
  })
  const comments = usePagedList<PostComment>(async (page) => {
    // The first page is asked for without a `page` value; from the second on it is sent.
    const request = { itemid, ...who('username'), ...(page > 1 && { page }) }
    const found = await askList<CommentAnswer>('club/reply', request)
    return found && takeComments(found)
  })
  onShow(comments.refresh)

  /** Whether it may be seen: not once it was taken down, nor in other apps than its own. */
  const isVisible = computed(() => {
    // A post without an `app` is not bound to one. While no post is loaded, `app` is missing as
    // well, so that part of the test passes.
    const { level, app } = post.value ?? {}
    return !isCode(level, 7) && (!app || app.includes(globalState.app))
  })

  /** Publishes a comment on the post. */
  const tjsave = once(async () => {
    // The text is copied before the waits, because the field can change while the request runs.
    const { pl: content } = writing
    if (!(await isWritten(content))) return
    const message = await publish({ content })
    // Without a message nothing was published, and the text and its sheet stay for another try.
    if (!message) return
    // Only the text that was sent is cleared; if the user has typed on meanwhile, the new text
    // stays.
    if (writing.pl === content) Object.assign(writing, { pl: '', dfl: false })
    await follow(() => finish(message), message)
  })

  /** Publishes a reply to a comment. */
  const retjsave = once(async () => {
    // Text and target are taken together, so a later choice of another comment can not redirect
    // the reply.
    const { repl, answered } = writing
    if (!answered || !(await isWritten(repl))) return
    const { itemid: pid, passport: rpassport } = answered
    const message = await publish({ content: repl, pid, rpassport })
    if (!message) return
    if (writing.repl === repl) closeReply()
    await follow(() => finish(message), message)
  })

  async function isWritten(text: string): Promise<boolean> {
    // Only spaces are removed, so "   " is refused while a line break counts as text.
    const hasText = text.replaceAll(' ', '') !== ''
    if (!hasText) await tell('请填写完整信息！')
    return hasText
  }

  /** The day's first comment brings a card for the draw. */
  async function finish(message: string): Promise<void> {
    // Neither reload is waited for, so the closing words depend on the count alone.
    void load()
    void comments.refresh()
    const { ok, data } = await askService<{ club_reply_count?: Code }>(
      'promotionjgg/count',
      { ...signed('username'), merchant_id: '1' },
      { refusal: false },
    )
    // The count is read after the publishing, so 1 means that the comment just sent was the first.
    // With 2, or a failed request, the message from `publish` is told instead.
    const hasCard = ok && isCode(data?.club_reply_count, 1)
    await tell(hasCard ? '评论成功，恭喜获得抽奖卡1张，审核后将会显示！' : message)
  }

  function closeReply(): void {
    Object.assign(writing, { repl: '', answered: undefined })
  }

  const hide = once(async () => {
    const question = '确认要屏蔽该帖子吗，屏蔽后将不会再浏览到这条帖子。'
    // A post that is not loaded or already hidden ends here without a question.
    if (!post.value || post.value.hidden || !(await ask(question))) return
    const request = { ...who('auth', 'username'), itemid }
    const { ok } = await askService('club/hidden', request, { refusal: 'login' })
    if (!ok) return
    // The post object itself is marked, and only after the service agreed; a refusal leaves it and
    // the page as they were.
    post.value.hidden = true
    showToast('已在公共区域屏蔽该帖子')
    void back()
  })

  async function shareIt(): Promise<void> {
    const wentOut = await myShare(
      `pages/tuqzzx/tuqzzx?itemid=${itemid}`,
      '旧衣服不要扔,助力环保零抛弃',
      '青鹭鸟-旧衣服环保助力 二手衣服上门回收一站式服务平台',
      `${globalState.config}/ad/share.jpg`,
      // the mini-program's released version, or its test version
      /www./.test(globalState.config) ? 0 : 1,
      1,
    )
    if (!wentOut) showToast('分享失败')
  }

  return {
    ...toRefs(writing),
    isArticle: Boolean(query.type),
    post,
    hasFailed,
    load,
    comments,
    isVisible,
    isBusy,
    tjsave: () => asUserWith(writing.pl, tjsave),
    retjsave: () => asUserWith(writing.repl, retjsave),
    // The chosen remark stays in `answered` until `closeReply`; without one `retjsave` sends
    // nothing.
    reply: (remark: Remark) => (writing.answered = remark),
    closeReply,
    // On the form any `type` limits the choice to reports, and `itemid` becomes the reported post.
    report: () => asUser(() => open('/pages/askadd/askadd', { itemid, type: 'qzxz' })),
    hide: () => asUser(hide),
    share: shareIt,
  }

  /** A guest learns of an empty text before the login. */
  function asUserWith(text: string, send: () => Promise<void>): void {
    // For a blank text `isWritten` is called just for its dialog.
    if (text.replaceAll(' ', '')) asUser(send)
    else void isWritten(text)
  }
}

/** Follows a post's banner. */
export function ntrans({ jump_type = '', jump_link = '', jump_appid, jump_params }: Post): void {
  if (jump_type === 'aliapp') return openElsewhere(jump_link)
  // "/pages/x/x" and "./pages/x/x" name the same page
  const second = jump_link.indexOf('/', jump_link.indexOf('/') + 1)
  // For "./pages/good/good" the second slash is at 7 and for "/pages/good/good" at 6; both leave
  // "/good/good" to put after "/pages". Without a second slash the search gives -1, and `Math.max`
  // keeps the whole link instead of its last character.
  const link = jump_type === 'navt' ? `/pages${jump_link.slice(Math.max(0, second))}` : jump_link
  trans(jump_type, link, jump_appid, jump_params)
}
