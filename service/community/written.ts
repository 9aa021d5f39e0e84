/*
 * Lists what a person has posted or commented, and lets them remove their own refused entries.
 * Both lists are cut into pages by pageOf and turn the stored state into the number and note that
 * the app shows. Only the list of posts can be read by visitors; the list of comments and the
 * deletion go through needUser.
 */
import { deletionDone } from '../../rules/answers'
import { minuteText } from '../../rules/dates'
import { visitorProof } from '../../rules/signature'
import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { pageOf } from '../core/paging'
import { look } from '../core/store'
import { findUser, needUser } from '../ledger/users'
import { describePost, postsOf } from './describe'
import { brief, refusal } from './neighbours'
import { comments, posts, writerOf } from './records'

/** How the app knows the outcome of a review. */
const statusOf = { passed: 3, waiting: 2, refused: 1 }

/** What a person has written, for themselves with its reviews, for visitors as far as it has passed. */
export const written: Endpoints = {
  'club/mypublish': forAnyone((call) => {
    const isVisited = call.text('status') === '3'
    const viewer = findUser(call)
    // A visit without a valid proof falls back to the logged-in user's own posts, but the filter
    // below still leaves only those that have passed, since it looks at `isVisited` alone.
    const username = isVisited && isFromApp(call) ? call.need('username') : needUser(call).username
    const found = postsOf(call, username).filter(({ state }) => !isVisited || state === 'passed')
    const data = pageOf(found, call, isVisited ? 10 : 15).map((post) => {
      // Pulled out of the description because they go out under other names or, for one's own
      // posts, with another time format.
      const { is_zan: fans_zan, groupname, addtime, ...told } = describePost(post, call, viewer)
      return {
        ...told,
        gtitle: groupname,
        status: statusOf[post.state],
        note: post.state === 'refused' ? refusal : '',
        ...(isVisited ? { fans_zan, addtime } : { addtime: minuteText(post.writtenAt) }),
      }
    })
    return { data }
  }),

  'club/myreply'(call) {
    const { username } = needUser(call)
    const found = look(comments(call.store))
      .filter((one) => one.username === username)
      .toSorted((one, other) => other.writtenAt - one.writtenAt)
    const data = pageOf(found, call, 15).map((one) => {
      const post = look(posts(call.store)).find(({ itemid }) => itemid === one.post)
      const parent = look(comments(call.store)).find(({ itemid }) => itemid === one.parent)
      // The first that exists wins: the person named in a nested reply, the writer of the parent
      // comment, the writer of the post, or nobody once the post is gone.
      const answered = one.answers ?? parent?.username ?? post?.username ?? ''
      return {
        itemid: one.itemid,
        tid: one.post,
        username,
        rpassport: writerOf(answered, call).passport,
        content: one.text,
        rtitle: post ? (post.title ?? brief(post.text, 30)) : '帖子已删除',
        addtime: minuteText(one.writtenAt),
        status: statusOf[one.state],
        note: one.state === 'refused' ? refusal : '',
      }
    })
    return { data }
  },

  /** Takes away a post or a comment that was refused. */
  'club/delete'(call) {
    const { username } = needUser(call)
    const { need, text, store } = call
    const list: { itemid: string; username: string; state: string }[] = text('tid')
      ? posts(store)
      : comments(store)
    // When both fields are sent, tid decides, in step with the choice of list above.
    const itemid = text('tid') || need('rid')
    const place = look(list).findIndex((one) => one.itemid === itemid && one.username === username)
    // The test for -1 must come first, as `list[-1]` is undefined and reading its state would
    // throw a TypeError instead of the refusal.
    if (place < 0 || list[place].state !== 'refused') throw new Refusal('删除失败')
    list.splice(place, 1)
    return { message: deletionDone }
  },
}

/** Whoever reads somebody else's posts proves to be the app, and sends no login. */
function isFromApp({ text, settings }: Call): boolean {
  return text('auth') === visitorProof(text('username'), settings.salt)
}
