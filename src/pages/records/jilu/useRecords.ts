import { globalState } from '@/common/state'
import { user } from '@/common/user'
import { usePagedList } from '@/common/usePagedList'
import { onShow, usePage } from '@/platform/page'

/**
 * One of the two lists. Which part of it shows stands in the global state, since other pages choose
 * it too before they lead here.
 */
export function useRecords<Item>(
  part: 'jilushow' | 'ordershow',
  askPage: (page: number) => Promise<Item[] | undefined>,
) {
  const { scrollTo } = usePage()
  const list = usePagedList(askPage)
  /** whose orders are listed, and which part of them */
  let listed = ''

  /** Asks for the list again. It is emptied only when it shows something else than before. */
  async function load(): Promise<void> {
    const wanted = `${user.value?.username} ${globalState[part]}`
    const isSame = wanted === listed
    listed = wanted
    await (isSame ? list.refresh() : list.restart())
  }

  function select(tab: number): Promise<void> {
    globalState[part] = tab
    scrollTo(0)
    return load()
  }

  onShow(() => void load())
  return { list, load, select }
}
