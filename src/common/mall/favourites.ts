import { showToast } from '@/platform/dialogs'
import { emit } from '@/platform/events'
import { askService } from '../askService'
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
  const { ok, data } = await askService<{ favorite_id?: string | number }>(
    known ? 'member/favorite_del' : 'member/favorite_add',
    { ...who('username', 'auth'), itemid: known || goods },
    known ? {} : { loading: '加载中' },
  )
  if (!ok) return known
  if (known) showToast('取消收藏成功')
  emit('mallcollage', { flag: true })
  return known ? 0 : String(data?.favorite_id ?? 0)
}
