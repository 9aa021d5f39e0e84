import { computed, reactive, shallowRef, toRefs, watch } from 'vue'
import type { UnreadList } from '@rules/codes'
import { askListPart } from '@/common/askService'
import { rememberPage } from '@/common/leaving'
import { readList } from '@/common/readAnswer'
import { usePagedList } from '@/common/usePagedList'
import { showToast } from '@/platform/dialogs'
import { chooseLocation, getPosition } from '@/platform/position'

/** A merchant's fixed price for the chosen service. */
export interface Quote {
  poi_id: string | number
  poi_cover: string
  poi_title: string
  total_price: string
  /** in kilometres */
  distance: string
}

/** Merchants so near are chosen by themselves, in kilometres. */
const near = 15
export const located = '已获取定位'

/** The lowest and the highest price, or the only one. */
export function priceRange(quotes: Pick<Quote, 'total_price'>[]): string {
  const prices = quotes.map(({ total_price }) => Number(total_price))
  if (prices.length < 2) return prices.join('')
  return `${Math.min(...prices)}-${Math.max(...prices)}`
}

/** Where the service takes place, and the merchants around it with what they ask for an item. */
export function useMerchants(item: () => string) {
  const state = reactive({
    longitude: '' as number | '',
    latitude: '' as number | '',
    /** what the address row shows: that the phone was located, or the name of a place */
    position: '',
  })
  /** the chosen merchants, in the order of their choice */
  const check_pre_list = shallowRef<Quote[]>([])

  /** In one piece; a restart drops merchants and prices of another item or place at once. */
  const pre_list = usePagedList<Quote>(
    async () => {
      const { longitude, latitude } = state
      const place = { sku_id: item(), longitude, latitude }
      const found = await askListPart<{ list?: UnreadList<Quote> }>('housekeep/pre_order', place)
      return found && readList(found.list)
    },
    { pageSize: Infinity },
  )
  watch(
    pre_list.items,
    (list) => (check_pre_list.value = list.filter(({ distance }) => Number(distance) <= near)),
    { flush: 'sync' },
  )

  async function getLocation(): Promise<void> {
    const untilBack = rememberPage()
    const place = await getPosition().catch(() => undefined)
    await untilBack()
    if (!place) return showToast('获取定位失败，请检查手机定位权限')
    Object.assign(state, place, { position: located })
    showToast('定位已刷新')
    await pre_list.restart()
  }

  async function getchooseLocation(): Promise<void> {
    const { latitude, longitude } = state
    if (latitude === '' || longitude === '') return
    const place = await chooseLocation({ latitude, longitude })
    if (!place) return
    const { name, ...spot } = place
    Object.assign(state, spot, { position: name || located })
    showToast('定位已刷新')
    await pre_list.restart()
  }

  /** Asks for prices where the phone is known to be, and else finds that out first. */
  const refresh = () => (state.position ? pre_list.restart() : getLocation())

  function checkShop(quote: Quote): void {
    const chosen = check_pre_list.value
    check_pre_list.value = chosen.includes(quote)
      ? chosen.filter((one) => one !== quote)
      : [...chosen, quote]
  }

  const checkAll = computed(
    () =>
      check_pre_list.value.length > 0 &&
      check_pre_list.value.length === pre_list.items.value.length,
  )
  function toggleAll(): void {
    check_pre_list.value = checkAll.value ? [] : [...pre_list.items.value]
  }

  return {
    ...toRefs(state),
    pre_list,
    check_pre_list,
    checkAll,
    price: computed(() => priceRange(check_pre_list.value)),
    refresh,
    getLocation,
    getchooseLocation,
    checkShop,
    toggleAll,
  }
}
