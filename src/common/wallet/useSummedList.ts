import { type Ref, ref } from 'vue'
import type { Code } from '@rules/codes'
import { onShow } from '@/platform/page'
import { type PagedList, usePagedList } from '../usePagedList'
import { user } from '../user'

export interface SummedList<Item> {
  total: Ref<Code>
  list: PagedList<Item>
}

/** A user's list with a sum above it, which comes with the first page. */
export function useSummedList<Item>(
  ask: (page: number) => Promise<{ total?: Code; items?: Item[] } | undefined>,
): SummedList<Item> {
  const total = ref<Code>('')
  const list = usePagedList<Item>(async (page) => {
    if (!user.value) return []
    const found = await ask(page)
    if (found && page === 1) total.value = found.total ?? ''
    return found && (found.items || [])
  })
  onShow(list.refresh)
  return { total, list }
}
