import { reactive, ref, toRefs, watch } from 'vue'
import { type Code, isCode, isOn, type UnreadList } from '@rules/codes'
import { askUserInfo } from '@/common/account/userInfo'
import { useLoginOnce } from '@/common/account/useLoginOnce'
import { askPart, askService, hasExpired, type Options } from '@/common/askService'
import { askContent, rememberPage } from '@/common/leaving'
import { readList } from '@/common/readAnswer'
import { redirect } from '@/common/routes'
import { useCountdown } from '@/common/useCountdown'
import { forgetWithUser, user } from '@/common/user'
import { signed } from '@/common/who'
import { ask, tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import { back } from '@/platform/pages'

interface Question {
  id: Code
  question: string
  answer: UnreadList<{ answer: string; isright: Code }>
  /** the place of the question within the day, from 1 */
  index: Code
  /** right answers so far */
  right: Code
  question_limit: Code
}

/** Once all questions are answered, the service refuses another one and tells the result behind it. */
type Asked = [Partial<Question>?, { right?: Code }?]

/** The place of the question that was answered, and the right answers of the day. */
type Progress = Pick<Question, 'index' | 'right'>

const seconds = 30
/** the option that stands for none */
const none = 9

const askNext = (options: Options) =>
  askService<Asked>('question/list', { ...signed('username'), version: '1' }, options)

/** Ends once the user has seen which answer was right. */
const untilSeen = () => new Promise((resolve) => setTimeout(resolve, 800))

/** One question of the day; the next one opens the page anew. */
export function useAnswershow() {
  useLoginOnce()

  const nothing = () => ({
    question: undefined as Question | undefined,
    /** what the day has brought: right answers, and the coins that the user has now, if known */
    result: undefined as { right: number; money?: number } | undefined,
    hasFailed: false,
    /** the option that was chosen */
    opt: none,
    /** no more answer is taken */
    isAnswered: false,
    /** tells of a piece of the puzzle */
    nftshow: false,
  })
  const state = reactive(nothing())
  forgetWithUser(state, nothing)

  const end = ref<number>()
  const left = useCountdown(end)
  const num = ref(seconds)
  /** The time is up a second after 0 was shown; an answer stops it. */
  watch(left, (now) => {
    if (state.isAnswered) return
    num.value = Math.max(0, now - 1)
    if (!now) void check(none)
  })

  /** Asks for the next question, or for the result when there is none left today. */
  async function getMain(): Promise<void> {
    state.hasFailed = false
    const { ok, data, message } = await askContent(() => askNext({ loading: '', refusal: 'login' }))
    const [question, result] = Array.isArray(data) ? data : []
    if (ok && question?.answer) {
      state.question = question as Question
      end.value = Date.now() + (seconds + 1) * 1000
    } else if (!ok && result?.right !== undefined) {
      const info = await askUserInfo({}, { loading: '' })
      const money = info && (Number(info.credit) || 0)
      state.result = { right: Number(result.right) || 0, money }
    } else {
      state.hasFailed = true
      if (message && !hasExpired({ message })) await tell(message, { confirm: '我知道了' })
    }
  }
  const { isShown } = usePage()
  // also after a login in another window
  watch(
    [isShown, () => user.value?.username],
    ([shown, username]) => {
      if (shown && username && !state.question && !state.result) void getMain()
    },
    { immediate: true },
  )

  /** Takes one answer for each question. */
  async function check(opt: number): Promise<void> {
    if (state.isAnswered || !state.question) return
    Object.assign(state, { opt, isAnswered: true })
    const isRight = isCode(readList(state.question.answer)[opt]?.isright, 1)
    const untilBack = rememberPage()
    const [day] = await Promise.all([correct(opt), untilSeen()])
    await untilBack()
    if (!day) return back()
    const { question_limit: limit } = state.question
    if (!isCode(day.index, Number(limit))) {
      const words = isRight ? '恭喜，回答正确！' : '很遗憾，回答错误！'
      await tell(opt === none ? '很遗憾，时间到！' : words, { confirm: '下一题' })
      return redirect('/pages/answershow/answershow')
    }
    await tell(`恭喜，答对${day.right}道，今天的题全部答完了！`, { confirm: '查看结果' })
    await getMain()
    if (isCode(day.right, Number(limit))) await getnfts()
  }

  /** Sends an answer, again where it didn't count; gives how far the day has got, unless that was refused. */
  async function correct(answer: number): Promise<Progress | undefined> {
    const { id } = state.question!
    const request = { ...signed('username'), version: '2', merchant_id: 1, id, answer }
    const { ok, data, isLost } = await askService<Progress>('question/addcount', request, {
      loading: '',
    })
    if (!isLost) return ok ? data : undefined
    const found = await lookUp()
    if (found) return found
    const words = { cancel: '先不答了', confirm: '重试' }
    return (await ask('网络开小差了，答案还没有提交', words)) ? correct(answer) : undefined
  }

  /** How far the day has got with an answer that no reply came to; nothing when it didn't count. */
  async function lookUp(): Promise<Progress | undefined> {
    const { index, question_limit } = state.question!
    const { ok, data } = await askNext({ refusal: false })
    const [next, result] = Array.isArray(data) ? data : []
    if (!ok && result?.right !== undefined) return { index: question_limit, right: result.right }
    return Number(next?.index) > Number(index) ? { index, right: next?.right ?? 0 } : undefined
  }

  async function getnfts(): Promise<void> {
    const found = await askPart<{ has_nft?: Code }>('promotionnft/nftinfo', signed('username'))
    state.nftshow = isOn(found?.has_nft)
  }

  return { ...toRefs(state), num, getMain, check }
}
