import { computed, reactive, toRefs } from 'vue'
import { type Flag, isOn, type UnreadList } from '@rules/codes'
import { askAccount } from '@/common/account/account'
import { hasExpired, type Options } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import { showToast } from '@/platform/dialogs'

export interface Question {
  id: string | number
  question: string
  answer: UnreadList<{ value: string; image?: string; right?: Flag }>
}

const fresh = () => ({
  questions: [] as Question[],
  /** the service was asked for them, and none came */
  isMissing: false,
  /** the place of the question on screen … */
  quescount: 0,
  /** … and of the answer chosen for it */
  chosen: undefined as number | undefined,
  /** "X": a wrong answer, "!": the service gives no questions today */
  failure: undefined as 'X' | '!' | undefined,
})

/** The three questions before a deletion, with one attempt a day; `finish` follows the last one. */
export function useQuestions(finish: () => Promise<void>) {
  const state = reactive(fresh())
  const shown = computed(() => state.questions[state.quescount])
  const quesopacity = computed(() => (state.chosen === undefined ? 0.5 : 1))
  /** whether the chosen answer is right */
  const quesflag = computed(() => isOn(readList(shown.value?.answer)[state.chosen ?? -1]?.right))

  async function getQuestion(): Promise<void> {
    const reply = await ask<UnreadList<Question>>('question', { refusal: 'login' })
    const hasBegun = state.quescount > 0 || state.chosen !== undefined
    if (reply.ok && !hasBegun) state.questions = readList(reply.data)
    state.isMissing = !state.questions.length
    if (!reply.ok && !reply.isLost && !hasExpired(reply)) state.failure = '!'
  }

  function quesclick(place: number): void {
    state.chosen = place
  }

  async function step3Submit(): Promise<void> {
    if (state.chosen === undefined) return showToast('请勾选答案')
    if (quesflag.value && state.quescount === 2) return finish()
    // the first answer uses up the day's attempt, also a wrong one
    if (quesflag.value || state.quescount === 0) void ask('used')
    if (!quesflag.value) {
      state.failure = 'X'
      return
    }
    state.quescount++
    state.chosen = undefined
  }

  const ask = <Data>(method: string, options: Options = { refusal: false }) =>
    askAccount<Data>('user/writeoff', { method }, options)

  return {
    ...toRefs(state),
    shown,
    quesopacity,
    reset: () => Object.assign(state, fresh()),
    getQuestion,
    quesclick,
    step3Submit,
  }
}
