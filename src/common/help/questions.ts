import { askList, type Options } from '../askService'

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
