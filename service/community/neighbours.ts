/*
 * Moves posts and comments through review and the reactions that follow, by the time elapsed since
 * they were written. Nothing runs in the background: `playNeighbours` catches up on all the steps
 * due whenever it is called. Each entry stores how many steps it has behind it, which is also the
 * index of its next one. Review comes first and sets the state that later steps and the lists
 * depend on; reactions change the entry and send its author a message.
 */
import type { Call } from '../core/endpoint'
import { people, type PersonName } from '../core/people'
import { pick, pickOne } from '../core/store'
import { writeHtml } from '../help/complaints'
import { isRisky } from '../help/help'
import { give } from '../ledger/entries'
import { users } from '../ledger/users'
import { timesToday } from '../membership/growth'
import { sendMessage } from '../messages/messages'
import { type Comment, comments, follows, type Post, posts, toggle, writerOf } from './records'
import { questionTopic } from './topics'

/*
 * The people of the community are played. What a user has written is in review for one order step;
 * with each step after that, somebody likes it, answers, or follows its author.
 */

type Step = (call: Call, written: Post & Comment, neighbour: PersonName) => void

/**
 * The position in the list is what entries store as progress, so a changed order also changes what
 * comes next for entries under way.
 */
const ofPosts: Step[] = [review, likeIt, answerPost, followAuthor, likeIt]
const ofComments: Step[] = [review, likeIt]

export function playNeighbours(call: Call): void {
  const { store, now, settings } = call
  const stepTime = 1000 * Number(settings.orderStepSeconds)
  const play = (list: (Post | Comment)[], steps: Step[]) => {
    // An entry without `steps` counts as finished and is never played. Step 0 is due after one
    // step time, step 1 after two: with steps of 60 seconds, two are due after 150 seconds.
    const isDue = ({ steps: done = steps.length, writtenAt }: Post | Comment) =>
      done < steps.length && now - writtenAt >= (done + 1) * stepTime
    for (const written of pick(list, isDue)) {
      while (isDue(written)) {
        // Counted before it is played, so the `continue` below still moves on and the loop ends.
        const step = written.steps!++
        // Successive steps go five places further and wrap around: from place 3 to 8, then 13, as
        // far as there are that many people.
        const neighbour = people[(Number(written.itemid) + step * 5) % people.length]
        // After a refusal the remaining steps pass without effect.
        if (written.state === 'refused') continue
        steps[step](call, written as Post & Comment, neighbour)
        if ('hits' in written) written.hits++
      }
    }
  }
  play(posts(store), ofPosts)
  play(comments(store), ofComments)
}

/** Why something wasn't let through, which its author can read. */
export const refusal = '内容包含广告或联系方式，请修改后重新发布'

function review(call: Call, written: Post & Comment): void {
  const isAdvertisement = /微信|加我|代购|刷单|转账/.test(written.text) || isRisky(written.text)
  written.state = isAdvertisement ? 'refused' : 'passed'
  if (isAdvertisement) return
  // Comments have a `post` and posts don't, which tells the two apart here and in `likeIt`.
  if (written.post) rewardAnswer(call, written)
  else rewardPost(call, written)
}

/** The first post of a day under a topic brings a little. */
function rewardPost(call: Call, { username, gid, itemid }: Post): void {
  const user = pickOne(users(call.store), (one) => one.username === username)
  const reason = '社区主题发布'
  // `timesToday` is asked about the very reason that the gifts below are booked under; with two
  // different texts the daily limit would no longer hold.
  if (!user || gid === questionTopic || timesToday(call, user, reason)) return
  give(call, user, 'growth', 1, reason, itemid)
  give(call, user, 'coins', 2, reason, itemid)
}

/** The first answer to a question of somebody else brings a few coins. */
function rewardAnswer(call: Call, { post, username, itemid }: Comment): void {
  const { store } = call
  const question = pickOne(posts(store), (one) => one.itemid === post)
  // This answer has been set to passed already, so it must be left out by its id, or no answer
  // would ever be the first.
  const isFirst = !pickOne(
    comments(store),
    (one) =>
      one.post === post &&
      one.username === username &&
      one.itemid !== itemid &&
      one.state === 'passed',
  )
  const user = pickOne(users(store), (one) => one.username === username)
  if (user && question?.gid === questionTopic && question.username !== username && isFirst) {
    give(call, user, 'coins', 3, '回答社区问题', post)
  }
}

function likeIt(call: Call, written: Post & Comment, neighbour: PersonName): void {
  written.likes++
  tell(
    call,
    written,
    neighbour,
    `赞了您的${written.post ? '评论' : '帖子'}《${brief(written.text, 16)}》`,
  )
}

const answers = ['写得真好，看完也想动手整理了。', '给你点个赞，一起坚持！', '学到了，谢谢分享。']
const toQuestions = [
  '这个我问过客服，在“联系客服”里说一声，当天就有答复。',
  '我一般先洗净晾干装好袋，其余的小哥来了会看。',
]

function answerPost(call: Call, post: Post & Comment, neighbour: PersonName): void {
  const texts = post.gid === questionTopic ? toQuestions : answers
  const text = texts[Number(post.itemid) % texts.length]
  // Stored as passed and without `steps`, so the neighbours neither review nor like their own
  // answers.
  comments(call.store).push({
    itemid: String(call.store.chance.between(1e7, 1e8)),
    post: post.itemid,
    username: neighbour,
    text,
    writtenAt: call.now,
    likes: 0,
    state: 'passed',
  })
  tell(call, post, neighbour, `回复了您：“${text}”`)
}

function followAuthor(call: Call, post: Post & Comment, neighbour: PersonName): void {
  const marks = follows(call.store)
  // Somebody who follows the author already is left as they are, and no second message goes out.
  if (marks[neighbour]?.includes(post.username)) return
  toggle(marks, neighbour, post.username)
  tell(call, post, neighbour, '关注了您，去他的主页看看吧。')
}

function tell(call: Call, { username }: Post, neighbour: PersonName, news: string): void {
  // The news can quote what a user wrote, so it is escaped before it goes into the markup.
  const text = writeHtml(news)
  const { passport } = writerOf(neighbour, call)
  sendMessage(call, username, { type: '4', content: `<p><b>${passport}</b> ${text}</p>` })
}

/** How a text begins; an emoji isn't cut in two. */
export function brief(text: string, most: number): string {
  // Spreading splits by code points, not by halves of a surrogate pair. With a limit of 16, 16
  // letters stay whole and 17 become 16 and an ellipsis; an empty text gives the words for a
  // picture post.
  const letters = [...text]
  return letters.length > most ? `${letters.slice(0, most).join('')}…` : text || '图片动态'
}
