import { computed, reactive, toRefs } from 'vue'
import { askPart } from '@/common/askService'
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
    pre_list: [] as Quote[],
    /** the chosen ones, in the order of their choice */
    check_pre_list: [] as Quote[],
    isAsking: false,
    hasFailed: false,
  })

  let turn = 0
  /** Asks anew; merchants and prices of another item or place are gone at once. */
  async function preOrder(): Promise<void> {
    const own = ++turn
    Object.assign(state, { pre_list: [], check_pre_list: [], isAsking: true, hasFailed: false })
    const { longitude, latitude } = state
    const found = await askPart<{ list?: Quote[] }>('housekeep/pre_order', {
      sku_id: item(),
      longitude,
      latitude,
    })
    if (own !== turn) return
    state.hasFailed = !found
    const list = found?.list ?? []
    const chosen = list.filter(({ distance }) => Number(distance) <= near)
    Object.assign(state, { pre_list: list, check_pre_list: chosen, isAsking: false })
  }

  async function getLocation(): Promise<void> {
    try {
      Object.assign(state, await getPosition(), { position: located })
    } catch {
      return showToast('获取定位失败，请检查手机定位权限')
    }
    showToast('定位已刷新')
    await preOrder()
  }

  async function getchooseLocation(): Promise<void> {
    const { latitude, longitude } = state
    if (latitude === '' || longitude === '') return
    const place = await chooseLocation({ latitude, longitude })
    if (!place) return
    const { name, ...spot } = place
    Object.assign(state, spot, { position: name || located })
    showToast('定位已刷新')
    await preOrder()
  }

  /** Asks for prices where the phone is known to be, and else finds that out first. */
  const refresh = () => (state.position ? preOrder() : getLocation())

  function checkShop(quote: Quote): void {
    const chosen = state.check_pre_list
    state.check_pre_list = chosen.includes(quote)
      ? chosen.filter((one) => one !== quote)
      : [...chosen, quote]
  }

  const checkAll = computed(
    () => state.pre_list.length > 0 && state.check_pre_list.length === state.pre_list.length,
  )
  function toggleAll(): void {
    state.check_pre_list = checkAll.value ? [] : [...state.pre_list]
  }

  return {
    ...toRefs(state),
    checkAll,
    price: computed(() => priceRange(state.check_pre_list)),
    refresh,
    getLocation,
    getchooseLocation,
    checkShop,
    toggleAll,
  }
}
