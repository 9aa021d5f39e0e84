import { type Ref, shallowRef } from 'vue'
import type { Code } from '@rules/codes'
import { onShow } from '@/platform/page'
import { useOwnList } from '../useOwnList'
import type { PagedList } from '../usePagedList'
import { onOtherUser } from '../user'

interface Sum {
  total?: Code
}

export interface SummedList<Item> {
  /** nothing until it has come */
  sum: Ref<Sum | undefined>
  list: PagedList<Item>
}

/** A user's list with a sum above it, which comes with the first page. */
export function useSummedList<Item>(
  ask: (page: number) => Promise<(Sum & { items: Item[] }) | undefined>,
): SummedList<Item> {
  const sum = shallowRef<Sum>()
  onOtherUser(() => (sum.value = undefined))
  const list = useOwnList<Item>(async (page) => {
    const found = await ask(page)
    if (found && page === 1) sum.value = found
    return found?.items
  })
  onShow(list.refresh)
  return { sum, list }
}
