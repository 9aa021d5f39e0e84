/*
 * Turns stored posts and comments into the records that the endpoints send, and picks the ones
 * that may be shown. Callers first narrow the list with `passedPosts`, `postsOf` or
 * `passedComments`, then describe one entry at a time. The viewer is optional throughout: a guest
 * gets the same record with no marks of their own. Pictures, times and lottery prizes are worked
 * out at each call from the settings and the clock.
 */
import { dayText, minuteText } from '../../rules/dates'
import type { Call } from '../core/endpoint'
import { avatarOf } from '../core/people'
import { look } from '../core/store'
import { writeHtml } from '../help/complaints'
import type { User } from '../ledger/users'
import { describePrize } from '../rewards/lottery/describe'
import { findPeriod, lastPeriodWith } from '../rewards/lottery/periods'
import {
  blocked,
  type Comment,
  comments,
  follows,
  likes,
  type Post,
  posts,
  topicOf,
  writerOf,
} from './records'
import { topicsOf } from './topics'

/** Everybody's posts, and what was said under them, without what is still looked at. */
export function passedPosts({ store }: Call): Post[] {
  return look(posts(store)).filter(({ state }) => state === 'passed')
}

/** What somebody has posted, the newest first. */
export function postsOf(call: Call, username: string): Post[] {
  // The comparison uses the name that `writerOf` returns, not the stored one, so posts are found
  // under the name that lists show. No state is checked: posts in review and refused ones are
  // included, and callers must filter them.
  return look(posts(call.store))
    .filter((one) => writerOf(one.username, call).username === username)
    .toSorted((one, other) => other.writtenAt - one.writtenAt)
}

/**
 * Keeps the stored order; callers that want the newest first reverse it.
 */
export function passedComments({ store }: Call, post: string): Comment[] {
  return look(comments(store)).filter((one) => one.post === post && one.state === 'passed')
}

/** A post as lists tell of it, to a user or a guest. */
export function describePost(post: Post, call: Call, viewer?: User) {
  const { store, settings, now } = call
  const { itemid, text, title = '' } = post
  const gid = topicOf(post, settings)
  const topic = topicsOf(settings.officialTopic).find((one) => one.gid === gid)
  const pictures = post.pictures.map((picture) => addressOf(picture, call))
  // Gives an empty list both for a guest and for a user who has no marks of that kind, so
  // `includes` can follow directly.
  const marks = (kept: typeof likes) => (viewer && kept(store)[viewer.username]) ?? []
  const writer = writerOf(post.username, call)
  const count = passedComments(call, itemid).length
  // A post without a title of its own borrows the topic's, and its content then holds the text
  // alone; with its own title, the pictures are appended to the content as well. The optional
  // parts are spread in last, so their keys are absent rather than empty when they don't apply.
  return {
    itemid,
    ...writer,
    gid,
    groupname: topic?.title ?? '答疑解惑',
    catid: topic?.catid ?? '500',
    title: title || (topic?.title ?? '答疑解惑'),
    introduce: text.replaceAll(/\s+/g, ' '),
    content:
      writeHtml(text) + (title && pictures.map((one) => `<p><img src="${one}"></p>`).join('')),
    thumb: pictures[0] ?? '',
    thumbarr: pictures,
    ontop: String(post.pinned ?? 0),
    is_prize: post.hasWon ? '1' : '0',
    is_zan: marks(likes).includes(itemid),
    zannum: post.likes,
    is_follow: marks(follows).includes(writer.username),
    hidden: marks(blocked).includes(itemid),
    hits: post.hits,
    reply: count,
    replynum: count,
    addtime: agoText(post.writtenAt, now),
    level: '1',
    app: '',
    mall_title: post.prize ?? '',
    ...describeWin(post, call),
    ...(post.honour && { [post.honour === 'pets' ? 'user_adopt_top' : 'user_carbon_top']: '1' }),
    ...(post.banner && {
      jump_show: 1,
      jump_type: 'navt',
      jump_link: post.banner,
      jump_thumb: `${settings.pictureBase}/community/adPickup.png`,
    }),
  }
}

/** The prize of the lottery that a post shows. */
function describeWin({ prize = '', draw = '', writtenAt }: Post, call: Call) {
  // The draw that the post names comes first; failing that, the prize and the time of writing
  // decide.
  const period = findPeriod(draw) ?? lastPeriodWith(prize, writtenAt)
  if (!period) return {}
  const { name, stage, mall_pic } = describePrize(period, call)
  return { name, stage, mall_pic }
}

/**
 * Here `avatar` stands after the writer's fields and so replaces any avatar among them. `is_zan`
 * is a number, while posts send a boolean.
 */
export function describeComment(comment: Comment, call: Call, viewer?: User) {
  const { itemid, username, text, post, writtenAt } = comment
  const liked = (viewer && likes(call.store)[viewer.username]) ?? []
  const writer = writerOf(username, call)
  return {
    itemid,
    tid: post,
    ...writer,
    avatar: avatarOf(writer.username),
    content: text,
    is_prize: '0',
    is_zan: Number(liked.includes(itemid)),
    zannum: comment.likes,
    addtime: agoText(writtenAt, call.now),
  }
}

/** A drawn photo goes by its name, an uploaded picture by its address. */
export function addressOf(picture: string, { settings }: Pick<Call, 'settings'>): string {
  // The slash is what tells them apart, so a drawn photo's name must not contain one.
  return picture.includes('/') ? picture : `${settings.pictureBase}/community/${picture}.png`
}

/** When something was written, as people say it. */
function agoText(at: number, now: number): string {
  // Rounded down: 59 minutes and 59 seconds are still 59 minutes, and 125 minutes are 2 hours.
  const minutes = Math.floor((now - at) / 60_000)
  if (minutes < 1) return '刚刚'
  if (minutes < 60) return `${minutes}分钟前`
  if (minutes < 24 * 60) return `${Math.floor(minutes / 60)}小时前`
  // Reached after 24 full hours, so 23:00 read at 9:00 the next morning is "10小时前", while 8:00
  // read at 14:00 the next day is "昨天 08:00". The slices rely on a date of ten characters, a
  // separator, then the time.
  const isYesterday = dayText(new Date(now - 86_400_000)) === dayText(new Date(at))
  return isYesterday ? `昨天 ${minuteText(at).slice(11)}` : minuteText(at).slice(0, 10)
}
