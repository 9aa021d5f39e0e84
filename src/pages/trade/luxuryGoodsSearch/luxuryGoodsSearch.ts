import { computed, ref } from 'vue'
import type { UnreadList } from '@rules/codes'
import { luxuryCategories } from '@rules/luxury'
import { askList } from '@/common/askService'
import { forbiddenText, valle } from '@/common/converter'
import { readList } from '@/common/readAnswer'
import { open } from '@/common/routes'
import { usePagedList } from '@/common/usePagedList'
import { tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'

interface Brand {
  categoryId: string | number
  name: string
  brandId: string | number
}

interface Group {
  letter: string
  brands: UnreadList<Brand>
}

/** The brands of a category by letter, or those that were searched for in one list. */
export function useLuxuryGoodsSearch() {
  const { tab } = usePage().query

  const tabnum = ref(Number(tab) || 0)
  const typed = ref('')
  /** what the list was searched for: the latest text that the service takes */
  let keyword = ''
  /** what was searched for stands in one group without a letter */
  let isSearch = false

  const groups = usePagedList<Group>(
    async () => {
      const { id: category_id } = luxuryCategories[tabnum.value] ?? luxuryCategories[0]
      const found = await askList<Group>('luxury/brand_list', { category_id, keyword })
      const brands = found?.flatMap((group) => readList(group.brands))
      return isSearch && brands?.length ? [{ letter: '', brands }] : found
    },
    { pageSize: Infinity },
  )

  /**
   * Lists the brands of a tab, narrowed by the field's text. Where the service takes no such text, all
   * stays as it is.
   */
  function choose(place: number, searches = isSearch): void {
    if (valle(typed.value)) return void tell(forbiddenText, { confirm: '我知道了' })
    keyword = typed.value
    isSearch = searches
    tabnum.value = place
    void groups.restart()
  }

  /** The field's text; emptied it ends the search, and a tab's brands are no longer narrowed by it. */
  const inputValue = computed({
    get: () => typed.value,
    set(text) {
      typed.value = text
      if (!text) choose(tabnum.value, false)
    },
  })

  function ask({ categoryId, name, brandId }: Brand): void {
    void open('/pages/luxuryGoodsYuyue/luxuryGoodsYuyue', {
      name: String(categoryId),
      name_li: name,
      name_li_id: String(brandId),
    })
    // who comes back begins anew
    typed.value = ''
    choose(0, false)
  }

  return { tabnum, inputValue, groups, choose, search: () => choose(tabnum.value, true), ask }
}
