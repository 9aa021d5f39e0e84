/*
 * Lists the partner's phones for one chosen brand, page by page. The brands are loaded within the
 * first request for phones, since that needs a brand's id; choosing another brand restarts the
 * list.
 */
import { ref } from 'vue'
import { askList } from '@/common/askService'
import { type PhoneModel, phoneValues } from '@/common/trade/phones'
import { usePagedList } from '@/common/usePagedList'
import { usePage } from '@/platform/page'

interface Brand {
  id: string | number
  name: string
}

/** The partner's phones, brand by brand. */
export function useMobilelist() {
  const { query, scrollTo } = usePage()

  const brandlist = ref<Brand[]>([])
  const brandid = ref(query.num ?? '')

  const productlist = usePagedList<PhoneModel>(
    async (page) => {
      // Without brands the page of phones fails too; as the brands stay empty, the next attempt
      // asks for them again.
      if (!brandlist.value.length && !(await loadBrands())) return undefined
      const models = { brandId: brandid.value, catId: 1, ...phoneValues() }
      return askList('ostravin/productlist', page > 1 ? { ...models, page } : models)
    },
    { pageSize: 10 },
  )

  async function loadBrands(): Promise<boolean> {
    const brands = await askList<Brand>('ostravin/brandlist', phoneValues())
    if (!brands?.length) return false
    brandlist.value = brands
    // A brand from the route's query wins; only an empty one gives way to the first brand.
    brandid.value ||= String(brands[0].id)
    return true
  }

  function choose(brand: Brand): void {
    if (String(brand.id) === brandid.value) return
    brandid.value = String(brand.id)
    scrollTo(0)
    void productlist.restart()
  }

  return { brandlist, brandid, productlist, choose }
}
