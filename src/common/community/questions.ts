import type { Code } from '@rules/codes'

/** A question to the other users. */
export interface Question {
  itemid: Code
  /** HTML */
  content: string
  thumbarr?: string[]
  /** how many answers there are, and the first of them */
  reply: Code
  comments?: { avatar: string; content: string }[]
}
