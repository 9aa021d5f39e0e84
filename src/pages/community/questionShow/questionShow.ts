/*
 * Shows one question with its answers and lets the user write another answer. The question is
 * fetched by the `itemid` in the query. Typed text has to pass the empty test, `check`, the login
 * test and the length test, in that order, before `publish` gets it.
 */
import { reactive, toRefs } from 'vue'
import type { UnreadList } from '@rules/codes'
import { askService } from '@/common/askService'
import { type Remark, takeRemark } from '@/common/community/comments'
import type { Question } from '@/common/community/questions'
import { useComment } from '@/common/community/written'
import { readList } from '@/common/readAnswer'
import { open } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { user } from '@/common/user'
import { who } from '@/common/who'
import { tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'

/** An answer names the question that it belongs to, and has the address of its author's picture. */
export interface Answer extends Remark {
  tid: string
  avatar: string
}

type QuestionAnswer = Omit<Question, 'reply'> & {
  avatar: string
  addtime: string
  replynum: number | string
  reply?: UnreadList<Answer>
}

export function useQuestionShow() {
  const { query } = usePage()
  const itemid = query.itemid ?? ''
  const state = reactive({
    content: '',
    /** whether the answer is being written */
    isOpen: Boolean(query.show),
  })
  const { isBusy, once } = useBusy()
  const { check, refuse, publish, follow } = useComment(itemid, true)

  const show = useFreshAnswer(async () => {
    const request = { itemid, ...who('username') }
    const { data } = await askService<{ show?: QuestionAnswer }>('club/show', request)
    if (!data?.show) return undefined
    // The replies become a reactive list, so that later changes to it or to a single answer reach
    // the page.
    return { ...data.show, reply: reactive(readList(data.show.reply).map(takeRemark)) }
  })

  /** Publishes the answer. */
  const tjsave = once(async () => {
    const { content } = state
    if (!content.replaceAll(' ', '')) return tell('请填写完整信息！')
    if (!(await check({ content }))) return
    // Nothing is cleared on the way to the login page, so the typed answer is still in `state`.
    if (!user.value) return follow(() => open('/pages/login/login'), '请先登录，再来回答')
    // Spaces count towards the five: "a b c" is long enough, "abcd" is not.
    if (content.length < 5) return refuse({ message: '评论长度不得少于5个字！' })
    const message = await publish({ content })
    if (!message) return
    // If the text was changed while the request was under way, it is a new draft: it is kept and
    // the box stays open.
    if (state.content === content) Object.assign(state, { content: '', isOpen: false })
    await follow(() => tell(message), message)
  })

  return { ...toRefs(state), show, isBusy, tjsave }
}
