import { askList } from '@/common/askService'
import type { Good } from '@/common/mall/goods'
import { usePagedList } from '@/common/usePagedList'
import { user } from '@/common/user'
import { who } from '@/common/who'
import { usePage } from '@/platform/page'
import type { Query } from '@/platform/pages'
import { watch } from 'vue'

export function useMalllist() {
  const { query, setTitleBar } = usePage()
  const { title } = query
  if (title) setTitleBar({ title })

  const extra = filterOf(query)
  const goods = usePagedList<Good>((page) => {
    const values = { typeid: 1, page, ...who('username', 'app'), ...(extra && { extra }) }
    return askList('mall/list', values)
  })
  // prices are the user's own
  watch(() => user.value?.username, goods.refresh)
  return goods
}

/** The one filter of the list, as the service takes it: the first one that the page was opened with. */
function filterOf({ kw, lv, catid, paytype }: Query): string {
  if (kw) return `keyword=${encodeURIComponent(kw)}`
  if (lv) return `level=${encodeURIComponent(lv)}`
  if (catid) return `catid=${encodeURIComponent(catid)}`
  return paytype ? `paytype=${encodeURIComponent(paytype)}` : ''
}
