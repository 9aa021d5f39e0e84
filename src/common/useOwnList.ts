import { type PagedList, usePagedList } from './usePagedList'
import { user } from './user'

/**
 * The same as `usePagedList` for what is the user's own: a guest has none and isn't asked for, and
 * `<paged-list>` offers them the login.
 */
export function useOwnList<Item>(
  askPage: (page: number) => Promise<Item[] | undefined>,
  options?: { pageSize?: number },
): PagedList<Item> {
  const list = usePagedList<Item>(async (page) => (user.value ? askPage(page) : []), options)
  return { ...list, isOwn: true }
}
