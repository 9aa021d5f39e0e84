/*
 * Turns the compact samples into full posts and comments, with all times counted back from `now`.
 * `records` calls this once for its posts and once for its comments, so ids must come out the same
 * each time; they depend only on the order of the samples. Comments are gathered as a side effect
 * while the posts are mapped.
 */
import type { Comment, Post } from './records'
import { samplePosts } from './samplePosts'

const hour = 3_600_000
/** The operator, who writes under a name that is a setting. */
export const official = 'official'

/** What a first start finds: everybody's posts with all that was said under them. */
export function sampleCommunity(now: number) {
  const remarks: Comment[] = []
  const written = samplePosts.map((sample, index): Post => {
    // Only what needs renaming, a default or work is taken out; the other fields of a sample reach
    // the post unchanged through `rest`.
    const {
      by,
      hours,
      photos = [],
      said = [],
      likes: count = 0,
      state = 'passed',
      ...rest
    } = sample
    // The position makes the id: the first sample is 8801, the third 8803. Fixed ids elsewhere,
    // such as the likes in `records` and `own` below, rely on this order, so new samples belong at
    // the end.
    const post = String(8801 + index)
    const writtenAt = now - hours * hour
    const say = (username: string, text: string, share: number, more: Partial<Comment> = {}) => {
      // Numbers run on across all posts, as `remarks` is shared: the first comment is 66001.
      const itemid = String(66_001 + remarks.length)
      // `share` is the part of the time between post and now that has passed: 0.5 under a post 10
      // hours old means 5 hours ago, so no comment is older than its post.
      const at = writtenAt + (now - writtenAt) * share
      // A made-up but repeatable number from 0 to 22. For id 66001 and a text of 10 characters,
      // the last digit has code 49, and (343 + 10) % 23 is 8.
      const liked = (itemid.charCodeAt(4) * 7 + text.length) % 23
      remarks.push({
        itemid,
        post,
        username,
        text,
        writtenAt: at,
        likes: liked,
        state: 'passed',
        ...more,
      })
      // The caller needs the id to hang replies under this comment.
      return itemid
    }
    said.forEach(([writer, text, replies = []], place) => {
      // Spreads the comments evenly with a gap at both ends: three of them get 0.25, 0.5 and 0.75.
      const share = (place + 1) / (said.length + 1)
      const parent = say(writer, text, share)
      // Replies follow their comment in steps of a hundredth of the post's age, which keeps them
      // in order behind it.
      replies.forEach(([replier, reply, answers], step) =>
        say(replier, reply, share + (step + 1) * 0.01, { parent, ...(answers && { answers }) }),
      )
    })
    return {
      ...rest,
      itemid: post,
      username: by,
      pictures: photos,
      writtenAt,
      likes: count,
      hits: count * 9 + 37,
      state,
    }
  })
  // the sample account's comments stand at each point of their review
  const own = { post: '8803', username: 'luniao', likes: 0 }
  // These ids lie below 66001, so they can't clash with the counted ones. They are added after the
  // mapping, because `say` derives its ids from the length of `remarks`.
  remarks.push(
    {
      ...own,
      itemid: '65002',
      text: '想要同款，加我微信',
      writtenAt: now - 50 * hour,
      state: 'refused',
    },
    {
      ...own,
      itemid: '65001',
      text: '它选毛衣的眼光真好。',
      writtenAt: now - hour / 3,
      state: 'waiting',
    },
  )
  return { posts: written, comments: remarks }
}
