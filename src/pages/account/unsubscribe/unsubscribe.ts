import { computed, reactive, ref, toRefs, watch } from 'vue'
import type { UnreadList } from '@rules/codes'
import { askAccount } from '@/common/account/account'
import { hasExpired } from '@/common/askService'
import { valle } from '@/common/converter'
import { readList } from '@/common/readAnswer'
import { my } from '@/common/routes'
import { useBusy } from '@/common/useBusy'
import { useCountdown } from '@/common/useCountdown'
import { dropUser, user } from '@/common/user'
import { isInForeground } from '@/platform/device'
import { ask, showToast } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import { useQuestions } from './questions'

/** The last one asks for a description. */
const causelist = [
  '该手机号不再使用',
  '安全/隐私顾虑',
  '密码不能修改',
  '这是多余的账户',
  '其他原因',
] as const

const forbidden = '内容含有不可提交的特殊字符（＜、\'、"、0x），请检查并修改后再次提交。'

export interface Condition {
  title: string
  content: string
}

/** What stands against the deletion, with the open orders of either kind. */
export interface Obstacle extends Condition {
  brandorder?: UnreadList<{ id: string; created: string }>
  order?: UnreadList<{ itemid: string; addtime: string }>
}

const fresh = () => ({
  /** 1 reason, 2 conditions, 3 questions, 4 deleted */
  step: 1,
  cause: undefined as (typeof causelist)[number] | undefined,
  description: '',
  hasRead: true,
  /** the conditions */
  wrapTip: [] as Condition[],
  /** after a refusal, what stands against the deletion */
  wrapcontent: undefined as Obstacle[] | undefined,
})

export function useUnsubscribe() {
  const { isShown, scrollTo } = usePage()
  const state = reactive(fresh())
  const { isBusy, once } = useBusy()
  const questions = useQuestions(unsubscribe)
  const farewellEnd = ref(0)
  const farewellLeft = useCountdown(farewellEnd)
  const step4loading = computed(() => farewellLeft.value > 0)

  /**
   * Whoever leaves the page, or the app, begins anew, and so does another user; a deleted account has
   * nothing to begin.
   */
  watch(
    () => isShown.value && isInForeground.value && user.value?.username,
    (username) => {
      if (state.step === 4) return
      Object.assign(state, fresh())
      questions.reset()
      if (!username) return
      void getCondition()
      void questions.getQuestion()
    },
    { immediate: true },
  )

  watch([() => state.step, () => state.wrapcontent], () => scrollTo(0), { flush: 'post' })

  async function getCondition(): Promise<void> {
    const reply = await askAccount<UnreadList<Condition>>(
      'user/writeoff',
      { method: 'condition' },
      { refusal: false },
    )
    if (reply.ok) state.wrapTip = readList(reply.data)
  }

  function step1Submit(): void {
    const { cause, description } = state
    if (valle(description) || description.includes('&lt;')) void ask(forbidden)
    else if (cause === '其他原因' && description.length < 10) showToast('字数至少10字')
    else if (!cause) showToast('请选择注销原因')
    else state.step = 2
  }

  async function step2Submit(): Promise<void> {
    if (state.hasRead) await checkCancel()
    else showToast('请阅读并勾选提醒')
  }

  async function checkCancel(): Promise<void> {
    const reply = await askAccount<UnreadList<Obstacle>>(
      'user/writeoff',
      { method: 'check' },
      { refusal: 'login' },
    )
    if (state.step !== 2 || reply.isLost || hasExpired(reply)) return
    if (reply.ok) {
      void questions.getQuestion()
      state.step = 3
    } else {
      state.wrapcontent = readList(reply.data)
    }
  }

  /** whether the answer to the deletion got lost */
  let isUnclear = false

  /** Nobody can log in to an account that has gone. */
  async function isDeleted(): Promise<boolean> {
    const options = { refusal: false, anywhere: true } as const
    return hasExpired(await askAccount('user/userinfo', {}, options))
  }

  /** Deletes the account. From then on nobody is logged in here, and the page only leads on. */
  async function unsubscribe(): Promise<void> {
    const { cause, description } = state
    const off_reason = cause === '其他原因' ? description : `${cause};${description}`
    if (!(isUnclear && (await isDeleted()))) {
      const request = { method: 'run', off_reason }
      const { ok, isLost } = await askAccount('user/writeoff', request, { anywhere: true })
      isUnclear = Boolean(isLost)
      if (!ok && !(isUnclear && (await isDeleted()))) {
        if (isLost) showToast('没有提交成功，请再试一次')
        return
      }
    }
    state.step = 4
    dropUser()
    farewellEnd.value = Date.now() + 5000
  }

  function step4Submit(): void {
    if (!step4loading.value) setTimeout(my, 300)
  }

  return {
    ...toRefs(state),
    ...questions,
    causelist,
    step4loading,
    isBusy,
    step1Submit,
    step2Submit: once(step2Submit),
    step3Submit: once(questions.step3Submit),
    step4Submit,
  }
}
