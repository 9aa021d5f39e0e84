import { computed, ref, shallowRef } from 'vue'
import { luxuryCategories } from '@rules/luxury'
import { askList } from '@/common/askService'
import { open } from '@/common/routes'
import { usePage } from '@/platform/page'

interface Brand {
  categoryId: string | number
  name: string
  brandId: string | number
}

interface Group {
  letter: string
  brands: Brand[]
}

/** The brands of a category by letter, or those that were searched for in one list. */
export function useLuxuryGoodsSearch() {
  const { tab } = usePage().query

  const tabnum = ref(Number(tab) || 0)
  const typed = ref('')
  const isSearch = ref(false)
  const groups = shallowRef<Group[]>()
  const brandList = computed(() => groups.value?.flatMap(({ brands }) => brands) ?? [])
  const hasFailed = ref(false)
  let newest = 0
  void load()

  async function load(): Promise<void> {
    const turn = ++newest
    const { id: category_id } = luxuryCategories[tabnum.value] ?? luxuryCategories[0]
    const found = await askList<Group>('luxury/brand_list', { category_id, keyword: typed.value })
    if (turn !== newest) return
    groups.value = found ?? groups.value
    hasFailed.value = !groups.value
  }

  function choose(place: number): void {
    tabnum.value = place
    void load()
  }

  function search(): void {
    isSearch.value = true
    void load()
  }

  /** The field's text; emptied it ends the search, and a tab's brands are no longer narrowed by it. */
  const inputValue = computed({
    get: () => typed.value,
    set(text) {
      typed.value = text
      if (text) return
      isSearch.value = false
      void load()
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
    isSearch.value = false
    choose(0)
  }

  return { tabnum, inputValue, isSearch, groups, hasFailed, brandList, load, choose, search, ask }
}
