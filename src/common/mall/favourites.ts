import type { Code } from '@rules/codes'
import { showToast } from '@/platform/dialogs'
import { emit } from '@/platform/events'
import { settleWish } from '@/platform/wishes'
import { askService } from '../askService'
import { keepSwitched, readSwitch } from '../switches'
import { who } from '../who'

declare module '@/platform/events' {
  interface AppEvents {
    /** goods have become a favourite, or are none any more */
    mallcollage: { flag: true }
  }
}

/**
 * Keeps goods as a favourite, or drops the favourite `known`. Gives the favourite's number after
 * that: 0 when there is none.
 */
export async function switchFavourite(goods: string, known: string | 0): Promise<string | 0> {
  const { ok, data, wish } = await askService<{ favorite_id?: string | number }>(
    known ? 'member/favorite_del' : 'member/favorite_add',
    { ...who('username', 'auth'), itemid: known || goods },
    known ? {} : { loading: '加载中' },
  )
  // that can be said again, also after another choice
  settleWish(wish)
  if (!ok) return known
  if (known) showToast('取消收藏成功')
  emit('mallcollage', { flag: true })
  const now = known ? 0 : String(data?.favorite_id ?? 0)
  keepSwitched(`favourite ${goods}`, now)
  return now
}

/** The favourite's number as an answer tells it, unless the user has switched it since. */
export function readFavourite(goods: Code, told?: Code): string | 0 {
  return readSwitch(`favourite ${goods}`, Number(told) ? String(told) : 0)
}
