import { computed, onScopeDispose, reactive, toRefs } from 'vue'
import type { Code } from '@rules/codes'
import type { OrderDetail } from '@rules/orderRecord'
import { askService, type Options } from '@/common/askService'
import { forbiddenText, valle } from '@/common/converter'
import { useOrderChange } from '@/common/pickup/useOrderChange'
import { readList } from '@/common/readAnswer'
import { useBusy } from '@/common/useBusy'
import { signed } from '@/common/who'
import { showToast, tell } from '@/platform/dialogs'

export const ratings = [
  { level: 'comment_negative', word: '非常差' },
  { level: 'comment_general', word: '还不错' },
  { level: 'comment_good', word: '棒棒哒' },
] as const

export type Level = (typeof ratings)[number]['level']

/** What the user says about an order; a new order starts with nothing. */
const unrated = () => ({
  /** the place of the rating from 1; 0: none yet */
  selectedRating: 0,
  /** the places of the chosen tags, in the order in which they were chosen */
  noteIdxArr: [] as number[],
  evaluateComment: '',
})

const thanksTime = 4000
const throwTime = 2000

export function useEvaluate(username: () => string, refreshList: (kind: 'pop' | 'List') => void) {
  const state = reactive({
    ...unrated(),
    evaluateShow: false,
    currentEvaluateOrderId: '' as Code,
    /** the tags that the order offers for each rating */
    brandcomment: {} as NonNullable<OrderDetail['brandcomment']>,
    /** the rating that the user is thanked for */
    thanked: '' as Level | '',
    /** 1: the coins for a good rating wait, 2: they are collected */
    lnbStatus: 1,
    /** whether the coins are flying */
    lnbtwentyFlag: false,
  })
  const { isBusy, once } = useBusy()
  let timer: ReturnType<typeof setTimeout>
  onScopeDispose(() => clearTimeout(timer))

  const level = computed(() => ratings[state.selectedRating - 1]?.level)
  const noteArr = computed(() => readList(state.brandcomment[level.value]))

  function showEvaluatePopup(id: Code): void {
    clearTimeout(timer)
    Object.assign(state, unrated(), {
      thanked: '',
      lnbStatus: 1,
      lnbtwentyFlag: false,
      evaluateShow: true,
      currentEvaluateOrderId: id,
      brandcomment: {},
    })
    void getMain(id)
  }

  function closeEvaluatePopup(): void {
    state.evaluateShow = false
    refreshList('pop')
  }

  async function getMain(id: Code): Promise<void> {
    const options = { loading: '加载中', refusal: false } as const
    const { data } = await ask<OrderDetail>('brand/orderinfo', { id, version: 3 }, options)
    if (id === state.currentEvaluateOrderId) state.brandcomment = data?.brandcomment ?? {}
  }

  function selectRating(rating: number): void {
    Object.assign(state, { selectedRating: rating, noteIdxArr: [] })
  }

  function toggleNoteSelection(place: number): void {
    const others = state.noteIdxArr.filter((one) => one !== place)
    state.noteIdxArr =
      others.length < state.noteIdxArr.length ? others : [...state.noteIdxArr, place]
  }

  const rate = useOrderChange<{ id: Code; level: Level; extra: string }>({
    name: 'rating',
    send: (rating) => ask('brand/brandcomment', { ...rating, version: 3 }),
    isDone: ({ comment_level }) => Boolean(comment_level),
  })

  async function submitEvaluate(): Promise<void> {
    if (!level.value) return showToast('您还未评价哦')
    const { currentEvaluateOrderId: id, evaluateComment: comment } = state
    const tags = state.noteIdxArr.map((place) => noteArr.value[place]).join(',')
    if (valle(`${tags},${comment}`)) return tell(forbiddenText, { confirm: '我知道了' })

    const rated = level.value
    const extra = `content=${encodeURIComponent(comment)}&tag=${encodeURIComponent(tags)}`
    if (!(await rate({ id, level: rated, extra }))) return
    // meanwhile the sheet may have been opened for another order
    if (id === state.currentEvaluateOrderId) {
      closeEvaluatePopup()
      state.thanked = rated
      if (rated !== 'comment_good') timer = setTimeout(() => (state.thanked = ''), thanksTime)
    }
    refreshList('List')
  }

  /** Collects the coins for a good rating. */
  async function lnbLq(): Promise<void> {
    if (state.lnbStatus === 2 || state.lnbtwentyFlag) return
    const { currentEvaluateOrderId: id } = state
    const { ok } = await ask('brand/getcommentwelfare', { username: username(), id })
    if (!ok || id !== state.currentEvaluateOrderId) return
    state.lnbtwentyFlag = true
    const collected = { lnbStatus: 2, lnbtwentyFlag: false }
    timer = setTimeout(() => Object.assign(state, collected), throwTime)
  }

  /** Closes the thanks, but not while the coins come flying. */
  function positiveDioHide(): void {
    if (!state.lnbtwentyFlag) state.thanked = ''
  }

  function ask<Data>(endpoint: string, values: object, options: Options = {}) {
    return askService<Data>(endpoint, { ...signed(), ...values }, options)
  }

  return {
    ...toRefs(state),
    isBusy,
    noteArr,
    showEvaluatePopup,
    closeEvaluatePopup,
    selectRating,
    toggleNoteSelection,
    submitEvaluate: once(submitEvaluate),
    lnbLq: once(lnbLq),
    positiveDioHide,
  }
}
