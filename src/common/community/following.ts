import { reactive, watch } from 'vue'
import { type Code, isCode } from '@rules/codes'
import { open } from '@/common/routes'
import { keepSwitched, readSwitch } from '@/common/switches'
import { user } from '@/common/user'
import { who } from '@/common/who'
import { tell } from '@/platform/dialogs'
import { toggle } from './toggle'

/** Whoever has written something. */
export interface Author {
  username: string
  /** the nickname */
  passport: string
  /** 13: the account has gone */
  groupid: Code
}

/** Whom the user follows, as far as the pages have come to know it. */
const followed = reactive(new Set<string>())
watch(
  () => user.value?.username,
  () => followed.clear(),
  { flush: 'sync' },
)

export function isFollowed(username: string): boolean {
  return followed.has(username)
}

/** Notes what an answer tells, unless the user has switched it since that was asked for. */
export function noteFollowing(username: string, isFollowing: boolean): void {
  if (readSwitch(`follow ${username}`, isFollowing)) followed.add(username)
  else followed.delete(username)
}

/** Follows somebody, or no longer does; a guest gets the login page. */
export async function follow(author: Pick<Author, 'username' | 'groupid'>): Promise<void> {
  if (await hasGone(author)) return
  if (!user.value) return open('/pages/login/login')
  const { username } = author
  const answer = await toggle(
    'club/follow',
    { ...who('username'), followuser: username },
    !isFollowed(username),
    { loading: '加载中', refusal: 'login' },
  )
  if (!answer) return
  keepSwitched(`follow ${username}`, answer.isSet)
  noteFollowing(username, answer.isSet)
}

/** Opens somebody's home page. */
export async function friroom(author: Pick<Author, 'username' | 'groupid'>): Promise<void> {
  if (await hasGone(author)) return
  if (author.username === user.value?.username) void open('/pages/room/room')
  else void open('/pages/roomfriend/roomfriend', { friuser: author.username })
}

async function hasGone({ groupid }: Pick<Author, 'groupid'>): Promise<boolean> {
  const isGone = isCode(groupid, 13)
  if (isGone) await tell('该用户已不存在', { confirm: '我知道了' })
  return isGone
}
