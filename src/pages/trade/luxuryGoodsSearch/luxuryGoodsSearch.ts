import { computed, ref } from 'vue'
import type { UnreadList } from '@rules/codes'
import { luxuryCategories } from '@rules/luxury'
import { askList } from '@/common/askService'
import { readList } from '@/common/readAnswer'
import { open } from '@/common/routes'
import { usePagedList } from '@/common/usePagedList'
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
  /** what was searched for stands in one group without a letter */
  let isSearch = false

  const groups = usePagedList<Group>(
    async () => {
      const { id: category_id } = luxuryCategories[tabnum.value] ?? luxuryCategories[0]
      const found = await askList<Group>('luxury/brand_list', { category_id, keyword: typed.value })
      const brands = found?.flatMap((group) => readList(group.brands))
      return isSearch && brands?.length ? [{ letter: '', brands }] : found
    },
    { pageSize: Infinity },
  )

  function choose(place: number): void {
    tabnum.value = place
    void groups.restart()
  }

  function search(): void {
    isSearch = true
    void groups.restart()
  }

  /** The field's text; emptied it ends the search, and a tab's brands are no longer narrowed by it. */
  const inputValue = computed({
    get: () => typed.value,
    set(text) {
      typed.value = text
      if (text) return
      isSearch = false
      void groups.restart()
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
    isSearch = false
    choose(0)
  }

  return { tabnum, inputValue, groups, choose, search, ask }
}
