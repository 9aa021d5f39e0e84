import type { Code } from '@rules/codes'
import type { Values } from '@rules/signature'
import { asUser } from '@/common/routes'
import { keepSwitched, readSwitch } from '@/common/switches'
import { signed } from '@/common/who'
import { toggle } from './toggle'

/** What can be liked: a post, a comment, a reply or an answer. */
export interface Likeable {
  itemid: Code
  is_zan: boolean
  zannum: number
}

/** Likes something, or no longer does. A comment, reply or answer names the post that it stands under. */
export function like(liked: Likeable, post?: Code): void {
  asUser(async () => {
    const target: Values =
      post === undefined ? { tid: liked.itemid } : { tid: post, rid: liked.itemid }
    const values = { ...signed('username', 'auth'), mid: 18, version: 2, ...target }
    const answer = await toggle('user/dianzan', values, !liked.is_zan)
    if (!answer) return
    const count = liked.zannum + Number(answer.isSet) - Number(liked.is_zan)
    const now = { is_zan: answer.isSet, zannum: Number(answer.zannum ?? count) }
    keepSwitched(nameOf(liked.itemid, post !== undefined), now)
    Object.assign(liked, now)
  })
}

/** What the user has liked, or no longer does, since an answer about it was asked for. */
export function likedSince(itemid: Code, isRemark: boolean): Partial<Likeable> {
  return readSwitch(nameOf(itemid, isRemark), {})
}

const nameOf = (itemid: Code, isRemark: boolean) => `like ${isRemark ? 'remark' : 'post'} ${itemid}`
