/*
 * Lists the stations of a chosen category and brand, with distances once the phone's position is
 * known. The paged list reads the category, the brand and the position afresh for every page it
 * asks for, so each change is stored first and the list is restarted or refreshed after it. The
 * categories, the position and the advertisements load independently, and the list doesn't wait
 * for them.
 */
import { computed, ref, shallowRef } from 'vue'
import type { UnreadList } from '@rules/codes'
import type { Advertisement } from '@/common/advertisement'
import { askList, askPart, askService } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { findPhone } from '@/common/mall/coordinates'
import { globalState } from '@/common/state'
import { readList } from '@/common/readAnswer'
import { useAnswer } from '@/common/useAnswer'
import { usePagedList } from '@/common/usePagedList'
import { who } from '@/common/who'

interface Category {
  type: string
  brand?: UnreadList<Brand>
}
interface Brand {
  name: string
  logo: string
}

export interface Station {
  itemid: string | number
  logo: string
  name: string
  address: string
  /** "进行中": it is open */
  offline_condition: string
  /** as the service writes it, such as "1.2km" */
  distance?: string
}

export function useStore() {
  /** the categories, the place of the chosen one, and the chosen brand */
  const { answer: categories } = useAnswer(() =>
    askService<UnreadList<Category>>('offline/categorylist', { version: 2 }, { refusal: false }),
  )
  // Empty until the categories arrive, and then in the service's order, on which `num` depends.
  const fl = computed(() =>
    readList(categories.value).map((category, index) => {
      const brand = readList(category.brand)
      // The category at place 0 has repeated brands removed; the others keep theirs as received.
      return { ...category, brand: index ? brand : withoutDoubles(brand) }
    }),
  )
  // At -1 nothing is chosen: the look-up in `fl` finds no category, so the type is sent empty and
  // no brands are offered.
  const num = ref(-1)
  const brandid = ref('')
  const brands = computed(() => fl.value[num.value]?.brand ?? [])

  // Latitude and longitude with both left out, sent until the position is found.
  let origins = ','
  const list = usePagedList<Station>((page) => {
    const type = fl.value[num.value]?.type ?? ''
    return askList('offline/list', { page, type, brand: brandid.value, origins })
  })
  // Started before the position is asked for, so a slow or refused position doesn't hold up the
  // stations.
  void list.restart()
  findPhone().then(
    ({ latitude, longitude }) => {
      origins = `${latitude},${longitude}`
      // Asks again, since the stations loaded so far were requested without a position.
      void list.refresh()
    },
    () => console.debug('the stations stay without their distance'),
  )

  const ad = shallowRef<Advertisement[]>([])
  loadOnShow(
    () => {
      const slot = { adid: 35, channel: globalState.channelId, ...who('app', 'username') }
      return askPart<{ ad?: UnreadList<Advertisement> }>('news/list', slot)
    },
    (found) => (ad.value = readList(found.ad)),
  )

  /** Another category starts with all its brands. */
  function choose(category: number): void {
    // A tap on the category already chosen keeps the brand and the loaded stations.
    if (category === num.value) return
    num.value = category
    // Must be cleared before the restart, or the new category would be asked for with the old
    // one's brand.
    brandid.value = ''
    void list.restart()
  }

  function chooseBrand(name: string): void {
    brandid.value = name
    void list.restart()
  }

  return { fl, num, brandid, brands, list, ad, choose, chooseBrand }
}

function withoutDoubles(brands: Brand[]): Brand[] {
  const names = brands.map(({ name }) => name)
  // Keeps a brand where its name occurs first: of the names A, B, A the last has index 2 but first
  // place 0, and is dropped. The logo plays no part in the comparison.
  return brands.filter(({ name }, index) => names.indexOf(name) === index)
}
