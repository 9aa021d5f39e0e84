import { reactive, watch } from 'vue'
import { type Code, type Flag, isCode, isOn, type UnreadList } from '@rules/codes'
import { user } from '@/common/user'
import { settings } from '@/platform/settings'
import { readList } from '../readAnswer'
import { shorten } from '../shorten'
import { type Author, noteFollowing } from './following'
import { likedSince } from './likes'

/**
 * A post, as all pages share it: there is one reactive record of each, so that a like shows
 * wherever the post stands. Numbers may come as texts.
 */
export interface Post extends Author {
  itemid: string
  /** its topic */
  gid: Code
  groupname: string
  /** of the topic: 507 official posts, 506 won prizes */
  catid: Code
  title: string
  /** the text without its marks, for lists … */
  introduce: string
  /** … and as HTML */
  content: string
  /** the cover, and all pictures */
  thumb: string
  thumbarr: string[]
  /** 2, on a topic's page 1 as well: pinned */
  ontop: Code
  is_prize: Code
  is_zan: boolean
  zannum: number
  /** views, and comments as lists tell them and as the post itself does */
  hits: Code
  reply: Code
  replynum: Code
  addtime: string
  /** 7: not to be seen any more */
  level: Code
  /** the apps that may show it; all when empty */
  app: string
  /** whether the user has blocked it */
  hidden: boolean
  /** marks of honour of the author */
  user_adopt_top?: Code
  user_carbon_top?: Code
  /** 1: a banner leads to `jump_link` */
  jump_show?: Code
  jump_thumb?: string
  jump_type?: string
  jump_link?: string
  jump_appid?: string
  jump_params?: string
  /** the prize that it shows */
  mall_title?: string
  /** of the user's own posts: 3 passed, 2 in review, 1 refused for the reason in `note` */
  status?: Code
  note?: string
  /** the topic's title, where one person's posts are listed */
  gtitle?: string
}

/** A post as the service tells of it. */
export type PostAnswer = Partial<Omit<Post, 'thumbarr' | 'is_zan' | 'zannum' | 'hidden'>> & {
  itemid: Code
  thumbarr?: UnreadList<string>
  is_zan?: Flag
  /** the same as `is_zan`, on home pages */
  fans_zan?: Flag
  zannum?: Code
  is_follow?: Flag
  hidden?: Flag
}

const posts = new Map<string, Post>()

// what a user likes and has blocked goes with them
watch(
  () => user.value?.username,
  () => posts.forEach((post) => Object.assign(post, { is_zan: false, hidden: false })),
  { flush: 'sync' },
)

/** Takes what the service tells of a post into its shared record, and gives that. */
export function takePost(answer: PostAnswer): Post {
  const { is_zan, fans_zan, zannum, is_follow, hidden, thumbarr, ...told } = answer
  const itemid = String(answer.itemid)
  const post = posts.get(itemid) ?? reactive({ ...nothing })
  const likes = is_zan ?? fans_zan
  Object.assign(post, told, { itemid })
  if (thumbarr !== undefined) post.thumbarr = readList(thumbarr).filter(Boolean)
  if (likes !== undefined) post.is_zan = isOn(likes)
  if (zannum !== undefined) post.zannum = Number(zannum) || 0
  if (hidden !== undefined) post.hidden = isOn(hidden)
  if (is_follow !== undefined) noteFollowing(post.username, isOn(is_follow))
  Object.assign(post, likedSince(itemid, false))
  posts.set(itemid, post)
  return post
}

const nothing: Post = {
  itemid: '',
  username: '',
  passport: '',
  groupid: '',
  gid: '',
  groupname: '',
  catid: '',
  title: '',
  introduce: '',
  content: '',
  thumb: '',
  thumbarr: [],
  ontop: '',
  is_prize: '',
  is_zan: false,
  zannum: 0,
  hits: 0,
  reply: 0,
  replynum: 0,
  addtime: '',
  level: '',
  app: '',
  hidden: false,
}

/**
 * The posts of a list, without those that the user has blocked. New posts move the others on, so
 * that the next page may bring some again.
 */
export function shownPosts(list: Post[]): Post[] {
  return [...new Set(list)].filter(({ hidden }) => !hidden)
}

/** The category of topics in which only the operator writes. */
export const officialCategory = 507

/** Whether a post carries the mark of the operator. */
export function isOfficial({ gid, username }: Pick<Post, 'gid' | 'username'>): boolean {
  return String(gid) === settings.officialTopic || username === settings.officialAccount
}

/** An official post shows its title where others show what they say. */
export function headline({ catid, title, introduce }: Post): string {
  if (isCode(catid, officialCategory)) return title
  return shorten(introduce, 40, '…')
}

export function summary(text: string | null | undefined, longest = 40): string {
  return shorten(text, longest, '')
}
