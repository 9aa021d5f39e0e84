import { type Ref, ref, shallowRef, watch } from 'vue'
import { isConnected } from '@/platform/connection'
import { askContent, pageInSetup } from './leaving'
import { onOtherUser, user } from './user'

/** What to say below the items: that there may be `more`, for instance, or that a page `failed`. */
type ListStatus = 'loading' | 'more' | 'end' | 'failed'

export interface PagedList<Item> {
  items: Readonly<Ref<Item[]>>
  status: Readonly<Ref<ListStatus>>
  /** what the service said when it refused the page that failed */
  refusal: Readonly<Ref<string>>
  /** asks for the next page, or again for the one that failed */
  more: () => Promise<void>
  /** empties the list and starts with its first page, as for another filter */
  restart: () => Promise<void>
  /** asks again for all pages reached so far and shows them in one piece, so that the place stays */
  refresh: () => Promise<void>
  /** what it lists is the user's own, see `useOwnList` */
  isOwn?: true
}

/**
 * A list that the service gives page by page. `askPage` gives the items of one page, counted from
 * 1, or nothing when it was refused or lost. A page with fewer than `pageSize` items is the last. The
 * list goes with the user who got it, and starts anew for the next one as soon as it is in sight.
 */
export function usePagedList<Item>(
  askPage: (page: number) => Promise<Item[] | undefined>,
  { pageSize = 1 } = {},
): PagedList<Item> {
  const pageId = pageInSetup()
  const items = shallowRef<Item[]>([])
  const status = ref<ListStatus>('more')
  const refusal = ref('')
  let pagesShown = 0
  /** whether there may be more after them, which stays when they don't come again */
  let known: ListStatus = 'more'
  /** what is shown was asked for again, and didn't come */
  let isOld = false
  let newest = 0

  /** Shows the pages from `first` to `last` behind the items before them, all or none of them. */
  async function load(first: number, last: number): Promise<void> {
    const turn = ++newest
    const loaded = first === 1 ? [] : [...items.value]
    let isEnd = false
    let page = first
    // the answer on its way may be the very one that shows the connection to be back
    isOld &&= first > 1
    status.value = 'loading'
    for (; page <= last && !isEnd; page++) {
      const asked = { pageId, refusal: '', isQuiet: true }
      const found = await askContent(() => askPage(page), asked)
      if (turn !== newest) return
      if (!found) {
        refusal.value = asked.refusal ?? ''
        isOld ||= first <= pagesShown
        status.value = first <= pagesShown ? known : 'failed'
        return
      }
      loaded.push(...found)
      isEnd = found.length < pageSize
    }
    items.value = loaded
    pagesShown = page - 1
    status.value = known = isEnd ? 'end' : 'more'
  }

  async function more(): Promise<void> {
    if (status.value === 'more' || status.value === 'failed')
      await load(pagesShown + 1, pagesShown + 1)
  }

  async function restart(): Promise<void> {
    pagesShown = 0
    items.value = []
    await load(1, 1)
  }

  function forget(): void {
    newest++
    pagesShown = 0
    items.value = []
    status.value = 'more'
  }
  onOtherUser(forget)
  // an empty list was a guest's, who has none, or an expired login's
  watch(user, () => !items.value.length && forget())
  const refresh = () => load(1, Math.max(1, pagesShown))
  watch(isConnected, (isBack) => {
    if (isBack && isOld) void refresh()
    else if (isBack && status.value === 'failed') void more()
  })

  return { items, status, refusal, more, restart, refresh }
}
