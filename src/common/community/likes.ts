import type { Code } from '@rules/orderRecord'
import type { Values } from '@rules/signature'
import { askService } from '@/common/askService'
import { asUser } from '@/common/routes'
import { signed } from '@/common/who'
import { isOn } from '../flags'

/** What can be liked: a post, a comment, a reply or an answer. */
export interface Likeable {
  itemid: Code
  is_zan: boolean
  zannum: number
}

const asked = new Set<Likeable>()

/** Likes something, or no longer does. A comment, reply or answer names the post that it stands under. */
export function like(liked: Likeable, post?: Code): void {
  asUser(async () => {
    if (asked.has(liked)) return
    asked.add(liked)
    const target: Values =
      post === undefined ? { tid: liked.itemid } : { tid: post, rid: liked.itemid }
    const { ok, data } = await askService<{ isdianzan?: unknown; zannum?: Code }>(
      'user/dianzan',
      { ...signed('username', 'auth'), mid: 18, version: 2, ...target },
      { anywhere: true },
    )
    asked.delete(liked)
    if (!ok) return
    const isLiked = data?.isdianzan === undefined ? !liked.is_zan : isOn(data.isdianzan)
    const count = liked.zannum + Number(isLiked) - Number(liked.is_zan)
    Object.assign(liked, { is_zan: isLiked, zannum: Number(data?.zannum ?? count) })
  })
}
