import { computed, reactive, ref, shallowRef, toRefs, watch } from 'vue'
import { airConditioners, applianceTypes } from '@rules/appliances'
import type { Code } from '@rules/codes'
import { askList, askService } from '@/common/askService'
import { applianceValues, get } from '@/common/jdRequest'
import { type Condition, useConditions } from '@/common/trade/useConditions'
import { isConnected } from '@/platform/connection'
import { tell } from '@/platform/dialogs'
import { picture } from '@/platform/settings'

interface Question {
  name: string
  items: Condition['options']
}

/** What the user has settled on: its kind, the answers about it, and the estimate in yuan. */
export interface Choice {
  type: number
  /** its category, which for an air conditioner is that of its power */
  category: string
  img: string
  typechoose: string
  questions: Condition[]
  /** the chosen option of each question */
  answers: { id: string; name: string }[]
  price: number
}

export const typePicture = (name: string, isChosen = false) =>
  picture(`image/ali/appliances/${name}_${isChosen ? 'ac' : 'hui'}.png`)

/** The power of an air conditioner, asked like a question before those that depend on it. */
const powers: Condition = { name: '匹数', isMultiple: false, options: airConditioners }

/** The sheet in which an appliance is chosen. Only `confirm` settles it; leaving it drops the draft. */
export function useAppliance() {
  const chosen = ref<Choice>()
  const draft = reactive({
    isOpen: false,
    type: 1,
    price: 0,
  })
  /** asks again for what didn't come: the questions, or the estimate */
  const again = shallowRef<() => void>()
  watch(isConnected, (isBack) => isBack && again.value?.())
  const conditions = useConditions()
  const { questions, answers, start } = conditions

  const kind = computed(() => applianceTypes[draft.type - 1])
  /** the questions about the power come first, and belong to the kind */
  const own = computed(() => (kind.value.category ? 0 : 1))
  const category = computed(() => kind.value.category || answers.value[0]?.ids[0] || '')

  /** counts kinds and answers: what was asked before is of no use after a change */
  let turn = 0
  function change(): number {
    again.value = undefined
    return ++turn
  }

  function open(): void {
    const { type = 1, questions: known = [], answers: given = [], price = 0 } = chosen.value ?? {}
    change()
    Object.assign(draft, { isOpen: true, type, price })
    start(known)
    answers.value = given.map(({ id, name }) => ({ ids: [id], names: [name] }))
    if (!known.length) void loadQuestions()
  }

  function typecheck(type: number): void {
    if (type === draft.type) return
    change()
    Object.assign(draft, { type, price: 0 })
    start(own.value ? [powers] : [])
    if (!own.value) void loadQuestions()
  }

  async function loadQuestions(): Promise<void> {
    const asked = change()
    const values = { second_cate_id: category.value, ...applianceValues() }
    const options = { send: get, loading: '', byData: true }
    const found = await askList<Question>('kvt/get-category-evaluate-label', values, options)
    if (asked !== turn) return
    if (!found) return void (again.value = loadQuestions)
    const before = answers.value.slice(0, own.value)
    const more = found.map(({ name, items }) => ({ name, isMultiple: false, options: items }))
    start([...(own.value ? [powers] : []), ...more])
    answers.value = before
  }

  function choose(place: number, option: Condition['options'][number]): void {
    conditions.choose(place, option)
    if (own.value && !place) void loadQuestions()
    else if (conditions.isComplete.value) void getTypePrice()
  }

  /** An answered question opens again, and those after it begin anew. */
  function reopen(place: number): void {
    if (!answers.value[place]) return
    change()
    answers.value = answers.value.slice(0, place)
    draft.price = 0
    if (own.value && !place) start([powers])
  }

  async function getTypePrice(): Promise<void> {
    const asked = change()
    draft.price = 0
    const ids = answers.value.slice(own.value).map((answer) => answer!.ids[0])
    const values = {
      second_cate_id: category.value,
      answer_ids: ids.join(','),
      ...applianceValues(),
    }
    const options = { send: get, loading: '加载中...' }
    const { data } = await askService<Code>('kvt/do-category-evaluate', values, options)
    if (asked !== turn) return
    draft.price = Number(data) || 0
    if (!draft.price) again.value = getTypePrice
  }

  /** Takes over what was said about the appliance. */
  function tjChoose(): void {
    if (conditions.answered.value < conditions.needed.value)
      return void tell('请填写完整信息', { confirm: '我知道了' })
    if (!draft.price) return void tell('请等待估价完成', { confirm: '我知道了' })
    const given = answers.value.map((answer) => ({ id: answer!.ids[0], name: answer!.names[0] }))
    chosen.value = {
      type: draft.type,
      category: category.value,
      img: typePicture(kind.value.picture),
      typechoose: own.value ? given[0].name : kind.value.name,
      questions: questions.value,
      answers: given,
      price: draft.price,
    }
    draft.isOpen = false
  }

  /** What was asked about the thing itself, with the answers. */
  const facts = computed(() =>
    (chosen.value?.questions ?? [])
      .map(({ name }, index) => ({ name, answer: chosen.value!.answers[index] }))
      .filter(({ name }) => name !== powers.name),
  )
  /** a draft that is left has nothing to wait for */
  watch(
    () => draft.isOpen,
    (isOpen) => isOpen || change(),
  )

  return {
    ...toRefs(draft),
    conditions: { ...conditions, choose, reopen },
    again,
    chosen,
    facts,
    open,
    typecheck,
    tjChoose,
  }
}
