import { reactive } from 'vue'
import { type Code, isOn, type UnreadList } from '@rules/codes'
import { readList } from '../readAnswer'
import type { Author } from './following'
import { type Likeable, likedSince } from './likes'

/** What somebody says under a post. */
export interface Remark extends Author, Likeable {
  content: string
  /** 1: it has won a prize */
  is_prize: Code
  addtime: string
}

export interface CommentReply extends Remark {
  /** to whom, where `is_second_reply` is 0: a reply to another one */
  rpassport: string
  is_second_reply: Code
}

export interface PostComment extends Remark {
  replynum: Code
  reply: CommentReply[]
}

export type CommentAnswer = Omit<PostComment, 'reply'> & { reply: UnreadList<CommentReply> }

/** Comments as they can be shown and liked. */
export function takeComments(answers: CommentAnswer[]): PostComment[] {
  return answers.map((answer) =>
    reactive({ ...takeRemark(answer), reply: readList(answer.reply).map(takeRemark) }),
  )
}

export function takeRemark<Given extends Remark>(answer: Given): Given {
  const likes = { is_zan: isOn(answer.is_zan), zannum: Number(answer.zannum) || 0 }
  return { ...answer, ...likes, ...likedSince(answer.itemid, true) }
}
