import { computed } from 'vue'
import type { UnreadList } from '@rules/codes'
import { askList, askService, type Options } from '../askService'
import { readList } from '../readAnswer'
import { useAnswer } from '../useAnswer'

/** A question that people ask often, with its answer as HTML. */
export interface Question {
  itemid: string
  title: string
  content: string
}

/** Asks for the questions of a category, by its id or its name; a refusal or a lost answer gives none. */
export function askQuestions(
  category: { catid: string } | { catname: string },
  options: Options = {},
): Promise<Question[] | undefined> {
  return askList('brand/list', category, { refusal: {}, ...options })
}

/** The questions of a category as a part of a page, which does without them while they don't come. */
export function useQuestions(catname: string) {
  const { answer } = useAnswer<UnreadList<Question>>(() =>
    askService('brand/list', { catname }, { refusal: false }),
  )
  return computed(() => readList(answer.value))
}
