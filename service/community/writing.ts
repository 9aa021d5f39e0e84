/*
 * Handles the requests by which a logged-in user takes part in the community: posting, commenting,
 * liking, following and hiding. Each handler starts with needUser, then checks its fields before
 * it changes the shared lists from records. New posts and comments start as 'waiting', while
 * needPost finds only posts that are 'passed', so a fresh post can't yet be commented on, liked or
 * hidden.
 */
import { type Call, type Endpoints, Refusal } from '../core/endpoint'
import { pickOne } from '../core/store'
import { isOwnPicture } from '../core/uploads'
import { giveDailyCard } from '../ledger/cards'
import { needUser } from '../ledger/users'
import { tellWin } from '../rewards/lottery/entries'
import { blocked, comments, follows, likes, type Post, posts, toggle, writerOf } from './records'
import { prizeTopic, questionTopic, topicsOf } from './topics'

/**
 * Compared with `length`, which counts UTF-16 units: an emoji such as 😀 takes two of the 1000.
 */
const longest = 1000

export const writing: Endpoints = {
  'club/add'(call) {
    const user = needUser(call)
    const { username } = user
    const { text, need, settings, store, now } = call
    const gid = need('gid')
    const topic = topicsOf(settings.officialTopic).find((one) => one.gid === gid)
    // The question topic isn't among topicsOf, so it has to be let through by its number; any
    // other unknown topic is refused.
    if (gid !== questionTopic && (!topic || topic.catid === '507')) {
      throw new Refusal('这个话题不能发帖哦')
    }
    // Splitting an empty field gives one empty text, which the filter drops, so no pictures means
    // an empty list.
    const pictures = text('thumb').split('|').filter(Boolean)
    if (!text('content').trim() && !pictures.length) throw new Refusal('请填写完整信息！')
    if (text('content').length > longest) throw new Refusal(`最多${longest}个字哦`)
    if (pictures.length > 9) throw new Refusal('最多9张图片哦')
    if (!pictures.every((one) => isOwnPicture(one, settings))) {
      throw new Refusal('图片不存在，请重新上传')
    }
    // Stays false outside the prize topic, and spreading false below adds neither `prize` nor
    // `draw`.
    const prize = gid === prizeTopic && tellWin(call, user, text('promotion_id'))
    posts(store).unshift({
      itemid: newId(call),
      username,
      gid,
      text: text('content'),
      pictures,
      writtenAt: now,
      likes: 0,
      hits: 0,
      state: 'waiting',
      steps: 0,
      ...(prize && { prize, draw: text('promotion_id') }),
    })
    return { message: '发布成功，审核通过后大家就能看到啦' }
  },

  'club/comment'(call) {
    const user = needUser(call)
    const { text, need, store, now } = call
    const post = needPost(call, need('clubid'))
    const content = text('content')
    if (!content.trim()) throw new Refusal('请填写完整信息！')
    if (content.length > longest) throw new Refusal(`最多${longest}个字哦`)
    const pid = text('pid')
    const replied = pickOne(comments(store), (one) => one.itemid === pid)
    // An unknown pid leaves `replied` undefined, which never equals the post's id, so this one
    // test refuses both missing comments and those of other posts.
    if (pid && replied?.post !== post.itemid) throw new Refusal('这条评论已经不在了')
    // Threads stay one level deep. A reply to comment 1 gets parent 1; a reply to that reply also
    // gets parent 1, and `answers` then names whom it addresses.
    comments(store).push({
      itemid: newId(call),
      post: post.itemid,
      username: user.username,
      text: content,
      writtenAt: now,
      likes: 0,
      state: 'waiting',
      steps: 0,
      ...(replied && { parent: replied.parent ?? replied.itemid }),
      ...(replied?.parent && { answers: replied.username }),
    })
    giveDailyCard(call, user, 'club_reply_count')
    return { message: '评论成功，审核后将会显示！' }
  },

  /** Likes a post, a comment, a reply or an answer, or no longer does. */
  'user/dianzan'(call) {
    const { username } = needUser(call)
    const { need, text, store } = call
    const post = needPost(call, need('tid'))
    const rid = text('rid')
    const liked = rid
      ? pickOne(comments(store), (one) => one.itemid === rid && one.post === post.itemid)
      : post
    if (!liked) throw new Refusal('这条评论已经不在了')
    const isdianzan = toggle(likes(store), username, liked.itemid)
    // The count moves with the toggle just made, so both must change together.
    liked.likes += isdianzan ? 1 : -1
    return { data: { isdianzan, zannum: liked.likes } }
  },

  'club/follow'(call) {
    const { username } = needUser(call)
    const followed = call.need('followuser')
    if (followed === username) throw new Refusal('不能关注自己哦')
    if (writerOf(followed, call).groupid === '13') throw new Refusal('该用户已不存在')
    return { data: { is_follow: toggle(follows(call.store), username, followed) } }
  },

  /** A post that the user wants to see no more. */
  'club/hidden'(call) {
    const { username } = needUser(call)
    const { itemid } = needPost(call, call.need('itemid'))
    const hidden = (blocked(call.store)[username] ??= [])
    if (!hidden.includes(itemid)) hidden.push(itemid)
    return {}
  },
}

const newId = ({ store }: Call) => String(store.chance.between(1e7, 1e8))

function needPost({ store }: Call, itemid: string): Post {
  const post = pickOne(posts(store), (one) => one.itemid === itemid && one.state === 'passed')
  if (!post) throw new Refusal('这篇帖子已经不在了')
  return post
}
