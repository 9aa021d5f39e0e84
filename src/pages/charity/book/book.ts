/*
 * Feeds the page of book projects: its background, the latest donors and a paged list of cards.
 * Background and donors load when the page shows, independently of the list. The list refreshes on
 * showing too, while a visit also scrolls the page to its top.
 */
import { shallowRef } from 'vue'
import { pointReport } from '@/common/api'
import { askList, askPart } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { usePagedList } from '@/common/usePagedList'
import { signed, who } from '@/common/who'
import { onShow, onVisit, usePage } from '@/platform/page'

type Figure = number | string

interface BookCard {
  itemid: string
  thumb: string
  title: string
  /** 100 and more: it is complete */
  percentage: Figure
  need_amount: Figure
  participate_in_num: Figure
  /** of the whole club; only the first project has them */
  total_count?: Figure
  total_benefited_num?: Figure
  total_participate_in_num?: Figure
}

interface Donor {
  avatar: string
  buyer: string
  /** 1: hearts */
  type: Figure
  amount: Figure
}

export function useBook() {
  const { scrollTo } = usePage()
  pointReport('book_store_browse,book_store_browse_unique')

  // These values stand in until the service answers, so the page has a ground colour from the
  // start. The colour is red, green and blue as bare numbers, to be put into a CSS colour.
  const setting = shallowRef({ background_color: '222,240,214', background_image: '' })
  const donors = shallowRef<Donor[]>([])
  loadOnShow(
    () => askPart<typeof setting.value>('sell/background'),
    (found) => (setting.value = found),
  )
  loadOnShow(
    () => askList<Donor>('sell/orderrecord', { ...signed(), ...who('app'), version: 2 }),
    (found) => (donors.value = found),
  )
  // The page number goes along with the request, so the service does the paging and nothing is cut
  // here.
  const list = usePagedList((page) =>
    askList<BookCard>('sell/list', { version: '3', page }, { loading: '加载中' }),
  )
  onVisit(() => scrollTo(0))
  // Coming back from a project refreshes the cards, whose numbers may have changed meanwhile.
  onShow(list.refresh)

  return { setting, donors, list }
}
