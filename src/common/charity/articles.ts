/*
 * Asks the service for a list of articles with the values the caller puts together, and gives the
 * shapes of an article's row and of a comment with its replies. Callers must be ready for
 * undefined instead of a list.
 */
import type { UnreadList } from '@rules/codes'
import { askList } from '@/common/askService'
import type { Values } from '@rules/signature'

export interface ArticleRow {
  itemid: string
  title: string
  introduce: string
  thumb: string
}

export interface ArticleComment {
  commentid: string
  username: string
  passport: string
  addtime: string
  content: string
  /** the oldest first; group 1 are the operator's editors */
  child_reply?: UnreadList<{
    groupid: number | string
    passport: string
    addtime: string
    content: string
  }>
}

export function askArticles(values: Values, loading?: string): Promise<ArticleRow[] | undefined> {
  return askList('news/list', values, { loading, byData: true })
}
