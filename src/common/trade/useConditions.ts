import { computed, reactive, shallowRef, toRefs } from 'vue'
import type { Code } from '@rules/codes'

/** A question about the condition of what is sold. */
export interface Condition {
  name: string
  /** whether several options can be ticked; such a question may stay open */
  isMultiple: boolean
  options: { id: Code; name: string }[]
}

/** What was answered to one question: several options where it allows them. */
export interface ConditionAnswer {
  ids: string[]
  names: string[]
}

/**
 * The condition questions of one thing, asked one after the other. An answered one folds, and a tap
 * on it opens it again.
 */
export function useConditions() {
  const questions = shallowRef<Condition[]>([])
  const state = reactive({
    /** by the question's place; one without an answer has none */
    answers: [] as (ConditionAnswer | undefined)[],
    /** the answered question that is open again */
    reopened: undefined as number | undefined,
  })

  const needed = computed(() => questions.value.filter(({ isMultiple }) => !isMultiple).length)
  const answered = computed(
    () => questions.value.filter((one, index) => !one.isMultiple && state.answers[index]).length,
  )
  const isComplete = computed(() => needed.value > 0 && answered.value === needed.value)

  /** A question shows once all before it that need an answer have one. */
  const shown = computed(() => {
    const open = questions.value.findIndex((one, index) => !one.isMultiple && !state.answers[index])
    return questions.value.slice(0, open < 0 ? undefined : open + 1)
  })

  /** Starts with the questions of another thing. */
  function start(list: Condition[]): void {
    questions.value = list
    Object.assign(state, { answers: [], reopened: undefined })
  }

  function choose(place: number, { id, name }: Condition['options'][number]): void {
    const key = String(id)
    const { ids, names } = state.answers[place] ?? { ids: [], names: [] }
    state.reopened = undefined
    if (!questions.value[place].isMultiple) {
      state.answers[place] = { ids: [key], names: [name] }
      return
    }
    const position = ids.indexOf(key)
    const rest = <Item>(list: Item[]) => list.filter((_, index) => index !== position)
    const next =
      position < 0
        ? { ids: [...ids, key], names: [...names, name] }
        : { ids: rest(ids), names: rest(names) }
    state.answers[place] = next.ids.length ? next : undefined
  }

  /** Opens an answered question again, or folds it. */
  function reopen(place: number): void {
    if (state.answers[place]) state.reopened = state.reopened === place ? undefined : place
  }

  return { questions, shown, needed, answered, isComplete, start, choose, reopen, ...toRefs(state) }
}

export type Conditions = ReturnType<typeof useConditions>
