/*
 * Keeps the comments under the teams: lists them for a team page and lets a user post, like and
 * delete. A single list, first filled with sample comments, holds those of all teams. The
 * endpoints change that list or its entries in place, and commentsOf then reads the result. Within
 * a team the newest stay first without a sort, because the samples are laid out that way and a new
 * comment goes to the front.
 */
import { deletionDone } from '../../../rules/answers'
import { minuteText } from '../../../rules/dates'
import { needTeam, teams } from '../../campaigns/teams'
import { type Call, type Endpoints, Refusal } from '../../core/endpoint'
import { people } from '../../core/people'
import { content } from '../../core/store'
import { needUser, personOf, type User } from '../../ledger/users'

interface Comment {
  itemid: string
  team: string
  username: string
  content: string
  /** in milliseconds since 1970 */
  at: number
  likes: string[]
}

const words = ['一起加油！', '这个月又整理出两大包', '希望孩子们都穿得暖暖的', '已经约了周六上门']

/**
 * Gives each team two to four samples. At place 1, slice(1) leaves three texts; the last of them,
 * index 2, is dated 2 * 31 + 1 = 63 hours before now and liked by the first 3 people.
 */
const comments = content<Comment[]>('teamComments', (now) =>
  teams.flatMap(({ itemid: team }, place) =>
    words.slice(place % 3).map((text, index) => ({
      itemid: `${team}${index}`,
      team,
      username: people[(place + index * 3) % people.length],
      content: text,
      at: now - (index * 31 + place) * 3_600_000,
      likes: people.slice(0, (place + index) % 5),
    })),
  ),
)

export function commentsOf({ store }: Call, team: string, user?: User) {
  return comments(store)
    .filter((one) => one.team === team)
    .map(({ itemid, username, content: text, at, likes }) => ({
      itemid,
      username,
      passport: personOf(store, username).passport,
      content: text,
      created: minuteText(at),
      ispoint: user !== undefined && likes.includes(user.username),
      point: likes.length,
    }))
}

function needComment({ store, need }: Call): Comment {
  const itemid = need('cid')
  const comment = comments(store).find((one) => one.itemid === itemid)
  if (!comment) throw new Refusal('这条留言已经删除')
  return comment
}

export const teamComments: Endpoints = {
  'promotionstar/comment'(call) {
    const { username } = needUser(call)
    const team = needTeam(call.need('pid')).itemid
    const text = call.text('content').trim()
    if (!text) throw new Refusal('写点什么再发表吧')
    // Measured after the trim and in UTF-16 units: 300 passes, 301 is refused, and most emoji
    // count as two or more.
    if (text.length > 300) throw new Refusal('留言最多300字')
    const itemid = String(call.store.chance.between(1e7, 1e8))
    const comment = { itemid, team, username, content: text, at: call.now, likes: [] }
    comments(call.store).unshift(comment)
    return { message: '发表成功' }
  },

  'promotionstar/point'(call) {
    const { username } = needUser(call)
    const comment = needComment(call)
    const { likes } = comment
    // Liking twice takes the like back, so a username stands in likes at most once and the length
    // of likes is a count of users.
    comment.likes = likes.includes(username)
      ? likes.filter((one) => one !== username)
      : [...likes, username]
    return { message: '操作成功' }
  },

  'promotionstar/delcomment'(call) {
    const { username } = needUser(call)
    const comment = needComment(call)
    if (comment.username !== username) throw new Refusal('只能删除自己的留言')
    const all = comments(call.store)
    // indexOf compares by identity, so it needs the very object that needComment found in this
    // list. A copy would give -1, and splice(-1, 1) would drop the last comment instead.
    all.splice(all.indexOf(comment), 1)
    return { message: deletionDone }
  },
}
