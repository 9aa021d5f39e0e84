import type { Settings } from '../../rules/settings'
import type { Call } from '../core/endpoint'
import { people, person, type PersonName } from '../core/people'
import { content, look } from '../core/store'
import { users } from '../ledger/users'
import { official, sampleCommunity } from './sampleCommunity'

/** What people write is looked at before the others see it. */
interface Written {
  itemid: string
  username: string
  text: string
  /** in milliseconds since 1970 */
  writtenAt: number
  likes: number
  state: 'waiting' | 'passed' | 'refused'
  /** what has followed from it so far; samples stand still and have none */
  steps?: number
}

export interface Post extends Written {
  gid: string
  /** addresses; drawn photos by their name */
  pictures: string[]
  hits: number
  /** of official posts */
  title?: string
  pinned?: 1 | 2
  isPlain?: true
  /** the prize that it shows, and the period of the lottery that has brought it */
  prize?: string
  draw?: string
  hasWon?: true
  honour?: 'pets' | 'carbon'
  banner?: string
}

export interface Comment extends Written {
  post: string
  /** the comment that it replies to, and whom, when that is a reply as well */
  parent?: string
  answers?: string
}

export const posts = content<Post[]>('posts', (now) => sampleCommunity(now).posts)
export const comments = content<Comment[]>('comments', (now) => sampleCommunity(now).comments)

/** What each user likes (posts and comments), whom they follow, and which posts they want to see no more. */
type Marks = Record<string, string[]>
export const likes = content<Marks>('likes', () => ({ luniao: ['8803', '8808'] }))
export const follows = content<Marks>('follows', () => ({
  ...Object.fromEntries(people.map((name, place) => [name, sampleFollows(place)])),
  luniao: ['chengnan', 'qinghe'],
}))
export const blocked = content<Marks>('blockedPosts', () => ({}))

/** Whom one of the people follows; all but one follow the sample account. */
function sampleFollows(place: number): string[] {
  const neighbours = [1, 4, 9].map((step) => people[(place + step) % people.length])
  return place ? ['luniao', ...neighbours] : neighbours
}

/** Sets a user's mark where there was none, or takes it away; tells whether it is set now. */
export function toggle(marks: Marks, username: string, marked: string): boolean {
  const list = (marks[username] ??= [])
  const place = list.indexOf(marked)
  if (place < 0) list.push(marked)
  else list.splice(place, 1)
  return place < 0
}

/** Whoever writes: the operator, people who are played, users, and accounts that have gone. */
export function writerOf(username: string, { store, settings }: Pick<Call, 'store' | 'settings'>) {
  if ([official, settings.officialAccount].includes(username)) {
    return { username: settings.officialAccount, passport: '青鹭鸟官方', groupid: '1' }
  }
  if (people.includes(username as PersonName)) {
    return { username, passport: person(username as PersonName).passport, groupid: '6' }
  }
  const user = look(users(store)).find((one) => one.username === username)
  return user
    ? { username, passport: user.passport, groupid: user.groupid }
    : { username, passport: '已注销用户', groupid: '13' }
}

/** The samples don't know the settings. */
export function topicOf({ gid }: Post, settings: Settings): string {
  return gid === official ? settings.officialTopic : gid
}
