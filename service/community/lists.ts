/*
 * Answers the reading side of the community: topics, cards, lists of posts, single posts and their
 * comments. All of it is open to guests; a signed-in user changes the marks and what is hidden.
 * Requests choose posts that have passed, sort them, cut out a page and describe just that page.
 * Topic figures are counted afresh from the posts at each request, so nothing has to be kept in
 * step. The one thing written here is the number of readers in `club/show`.
 */
import { type Call, type Endpoints, forAnyone, Refusal } from '../core/endpoint'
import { pageOf } from '../core/paging'
import { pickOne } from '../core/store'
import { teamFigures, teams } from '../campaigns/teams'
import { findUser, type User } from '../ledger/users'
import { addressOf, describeComment, describePost, passedComments, passedPosts } from './describe'
import { blocked, type Post, posts, topicOf } from './records'
import { checkInTopic, prizeTopic, questions, questionTopic, type Topic, topicsOf } from './topics'

const pageSize = 10

export const lists: Endpoints = {
  /** The topics by their rank; whoever names no page gets all. */
  'club/list': forAnyone((call) => {
    const catid = call.text('catid')
    const wanted = ranking(call).filter((topic) => !catid || topic.catid === catid)
    return { data: call.text('page') ? pageOf(wanted, call, pageSize) : wanted }
  }),

  'club/groupshow': forAnyone((call) => {
    const gid = call.need('gid')
    // The questions are passed in as an extra, since the ranking leaves them out otherwise and
    // their page would not be found.
    const topic = ranking(call, [questions]).find((one) => one.gid === gid)
    if (!topic) throw new Refusal('没有找到这个话题')
    return { data: topic }
  }),

  /** The cards at the head of the community. */
  'club/top_section': forAnyone((call) => {
    const { settings } = call
    const topics = ranking(call)
    const card = (gid: string) => {
      // Relies on both card topics being among those of `topicsOf`; a topic missing there would
      // make the next lines fail.
      const topic = topics.find((one) => one.gid === gid)!
      // `ofTopic` sorts the newest first, so the slice below takes the three latest posts.
      const found = ofTopic(passedPosts(call), gid, call)
      return {
        title: topic.title,
        topic_id: gid,
        join_num: topic.hots,
        clock_in_num: topic.post,
        list: found.slice(0, 3).map((post) => {
          const { itemid, thumb, introduce, passport, title } = describePost(post, call)
          return { itemid, thumb, introduce, passport, title }
        }),
      }
    }
    const members = teams.map((team) => {
      const { weight, clothescount, bookcount } = teamFigures(team, call)
      const thumb = `${settings.pictureBase}/teams/logo${team.itemid}.png`
      return {
        itemid: team.itemid,
        title: team.title,
        thumb,
        weight,
        count: clothescount + bookcount,
      }
    })
    return {
      data: {
        star: {
          title: '海岛战队',
          join_num: members.reduce((sum, { count }) => sum + count, 0),
          count: members.length,
          list: members.slice(0, 3),
        },
        arrange: card(checkInTopic),
        official: card(settings.officialTopic),
        topic: {
          title: '热门话题',
          count: topics.length,
          join_num: topics.reduce((sum, { hots }) => sum + hots, 0),
          list: topics.slice(0, 3).map(({ gid: itemid, title, thumb, hots: count }) => ({
            itemid,
            title,
            thumb,
            count,
          })),
        },
      },
    }
  }),

  'club/grouplist': forAnyone((call) => {
    const viewer = findUser(call)
    const wanted = call.text('tab') === 'wenda' ? findQuestions(call) : choose(call, viewer)
    // At most 30: "50" gives 30, while a missing size, "0" or a word gives the usual 10.
    const size = Math.min(30, Number(call.text('pagesize')) || pageSize)
    return {
      data: pageOf(wanted, call, size).map((post) => {
        const told = describePost(post, call, viewer)
        // Just questions carry answers in a list, the three earliest stored; other posts go out as
        // they are.
        if (told.gid !== questionTopic) return told
        const answers = passedComments(call, post.itemid).map((one) => describeComment(one, call))
        return { ...told, comments: answers.slice(0, 3) }
      }),
    }
  }),

  /** A post, which counts one more reader, or a question with its answers. */
  'club/show': forAnyone((call) => {
    const viewer = findUser(call)
    const itemid = call.need('itemid')
    // `pickOne` rather than `look`, as the count of readers on the post is changed below.
    const post = pickOne(posts(call.store), (one) => one.itemid === itemid)
    // An author can open their own post in review or after a refusal. Anyone else gets the same
    // answer as for a post that doesn't exist. A guest has no name that could match.
    if (!post || (post.state !== 'passed' && post.username !== viewer?.username)) {
      throw new Refusal('这篇帖子已经不在了')
    }
    // Counted before the post is described, so the answer already includes this reader.
    post.hits++
    const told = describePost(post, call, viewer)
    if (told.gid !== questionTopic) return { data: { show: told } }
    const reply = passedComments(call, itemid).map((one) => describeComment(one, call, viewer))
    const avatar = `/api/avatar/show.php?username=${told.username}`
    return { data: { show: { ...told, avatar, reply: reply.toReversed() } } }
  }),

  /** The comments, the newest first, each with its replies in their order. */
  'club/reply': forAnyone((call) => {
    const viewer = findUser(call)
    const all = passedComments(call, call.need('itemid'))
    // Paging counts the comments without a parent; replies travel with theirs and don't fill up
    // the page.
    const first = all.filter(({ parent }) => !parent).toReversed()
    return {
      data: pageOf(first, call, pageSize).map((comment) => {
        const replies = all.filter(({ parent }) => parent === comment.itemid)
        const { passport } = describeComment(comment, call)
        // A reply without `answers` is meant for the comment itself, so `rpassport` names the
        // comment's author. Otherwise the reply is described once more under the name of the
        // person answered, simply to obtain that person's `passport`.
        return {
          ...describeComment(comment, call, viewer),
          replynum: replies.length,
          reply: replies.map((reply) => ({
            ...describeComment(reply, call, viewer),
            is_second_reply: Number(!reply.answers),
            rpassport: reply.answers
              ? describeComment({ ...reply, username: reply.answers }, call).passport
              : passport,
          })),
        }
      }),
    }
  }),
}

/** The topics by how many take part, with `others` that the lists leave out. */
function ranking(call: Call, others: Topic[] = []) {
  const all = passedPosts(call)
  // `photo` is taken out of what is sent and comes back as the full address in `thumb`.
  return [...topicsOf(call.settings.officialTopic), ...others]
    .map(({ photo, ...topic }) => {
      const found = ofTopic(all, topic.gid, call)
      const sum = (count: (post: Post) => number) =>
        found.reduce((total, post) => total + count(post), 0)
      // Each post counts its likes, its passed comments and 1 for its author: 4 likes and 2
      // comments add 7. A topic without posts has 0.
      return {
        ...topic,
        thumb: addressOf(photo, call),
        hots: sum(({ likes, itemid }) => likes + passedComments(call, itemid).length + 1),
        post: found.length,
        hits: sum(({ hits }) => hits),
      }
    })
    .toSorted((one, other) => other.hots - one.hots)
}

/**
 * Goes by `topicOf`, not by the stored `gid`, so that a post counts under the same topic that
 * `describePost` shows.
 */
function ofTopic(all: Post[], gid: string, { settings }: Call): Post[] {
  return newestFirst(all.filter((post) => topicOf(post, settings) === gid))
}

function newestFirst(list: Post[]): Post[] {
  return list.toSorted((one, other) => other.writtenAt - one.writtenAt)
}

/** The posts of a topic, the chosen ones, or all; none that the user has blocked. */
function choose(call: Call, viewer?: User): Post[] {
  const hidden = (viewer && blocked(call.store)[viewer.username]) ?? []
  const gid = call.text('gid')
  // Questions stay out of the mixed lists and appear when their own topic is asked for.
  const all = newestFirst(passedPosts(call)).filter(
    (one) => (one.gid !== questionTopic || gid === questionTopic) && !hidden.includes(one.itemid),
  )
  // Both halves keep the order they had, so the newest still come first within each. A post
  // without `pinned` counts as 0.
  const pinnedFirst = (list: Post[], least: number) => [
    ...list.filter(({ pinned = 0 }) => pinned >= least),
    ...list.filter(({ pinned = 0 }) => pinned < least),
  ]
  // Within a topic, a pin of 1 is enough to go ahead; in the general list below it takes 2.
  if (gid) {
    const found = pinnedFirst(ofTopic(all, gid, call), 1)
    return gid === prizeTopic && call.text('promotion_type')
      ? found.filter(({ prize }) => prize)
      : found
  }
  if (call.text('tab') === 'faxian') return all
  // Posts that carry `steps`, the ones the neighbours play on, are left out here; the `faxian` tab
  // above does show them.
  return pinnedFirst(
    all.filter(({ isPlain, steps }) => !isPlain && steps === undefined),
    2,
  )
}

/** Those that hold the words of a search; or those that nobody has answered yet. */
function findQuestions(call: Call): Post[] {
  // A search without words gives an empty keyword, which every text includes, so nothing is
  // filtered out. Both sides are lowercased, so case doesn't matter.
  const keyword = call.text('keyword').trim().toLowerCase()
  const isWaiting = call.text('replystatus') === '1'
  return newestFirst(passedPosts(call)).filter(
    ({ gid, text, itemid }) =>
      gid === questionTopic &&
      text.toLowerCase().includes(keyword) &&
      !(isWaiting && passedComments(call, itemid).length),
  )
}
