import { type Code } from '@rules/codes'
import { protectText } from '@rules/signature'
import { askList, askService } from '../askService'
import { post } from '../request'
import { usePublish, type Written } from '../usePublish'
import { who } from '../who'

/** The posts that the user wrote last under a title, whatever their review says. */
export async function findPosts(title: string): Promise<Written[] | undefined> {
  const posts = await askWritten<{ title: string; introduce?: string }>('mypublish')
  return posts
    ?.filter((one) => one.title === title)
    .map(({ itemid, introduce = '' }) => ({ itemid, text: introduce }))
}

const askWritten = <Item>(action: 'mypublish' | 'myreply') =>
  askList<Item & { itemid: Code }>(`club/${action}`, who('auth', 'username'))

/** A comment on a post, or a reply to one there. */
interface NewComment {
  content: string
  /** what it replies to, and whose that is */
  pid?: Code
  rpassport?: string
}

/** Publishes comments on a post, or answers to a question, which go out as part of an address. */
export function useComment(clubid: string, isAnswer = false) {
  return usePublish<NewComment>({
    name: clubid,
    send({ content, ...reply }, options) {
      const isShort = isAnswer || reply.pid !== undefined
      const text = isShort ? protectText(content) : content
      const values = { ...who('username', 'auth'), clubid, content: text, ...reply }
      return askService('club/comment', values, isShort ? options : { ...options, send: post })
    },
    async look() {
      const replies = await askWritten<{ tid: Code; content: string }>('myreply')
      return replies
        ?.filter(({ tid }) => String(tid) === clubid)
        .map(({ itemid, content }) => ({ itemid, text: content }))
    },
  })
}
