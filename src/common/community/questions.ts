import type { Code, UnreadList } from '@rules/codes'

/** A question to the other users. */
export interface Question {
  itemid: Code
  /** HTML */
  content: string
  thumbarr?: UnreadList<string>
  /** how many answers there are, and the first of them */
  reply: Code
  comments?: UnreadList<{ avatar: string; content: string }>
}
