import { computed, reactive, shallowRef, toRefs } from 'vue'
import { type Code, isCode } from '@rules/codes'
import type { Values } from '@rules/signature'
import { askList, askService } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { open } from '@/common/routes'
import { type ServiceGroup, type ServiceOrder, serviceStatus } from '@/common/trade/homeServices'
import { useBusy } from '@/common/useBusy'
import { useWish } from '@/common/useWish'
import { signed } from '@/common/who'
import { tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'
import { located, useMerchants } from './useMerchants'

export interface Item {
  id: string | number
  spu_title: string
}

export interface VisitDay {
  date: string
  week: string
  /** the windows; their keys say nothing */
  time: Record<string, string>
}

interface Order {
  values: Values
  /** the service by its name, and the day of the visit */
  item: string
  date: string
}

async function sendOrder({ values }: Order) {
  const options = { loading: '正在下单', refusal: false, anywhere: true } as const
  const { data: id, ...reply } = await askService<Code>('housekeep/make_order', values, options)
  return { ...reply, data: { id } }
}

/** The numbers of the user's orders that may be this one. */
async function findSent({ values, item, date }: Order): Promise<string[] | undefined> {
  const { username, address, mobile } = values
  const { ok, data } = await askService<ServiceOrder[]>(
    'housekeep/order_list',
    { page: 1, username, status: '0' },
    { refusal: false, anywhere: true },
  )
  if (!ok) return undefined
  const wanted = [address, mobile, item].join('\n')
  const found = (data || []).filter(
    (order) =>
      !isCode(order.order_status, serviceStatus.cancelled) &&
      [order.address, order.mobile, order.sku_title].join('\n') === wanted &&
      order.reserve_date.includes(date),
  )
  return found.map(({ out_trade_no }) => String(out_trade_no))
}

/** Orders a service for the home from the merchants around. */
export function useHomeServicePlaceOrder() {
  const { query } = usePage()
  const { fatherId = '', childId = '' } = query

  const group = shallowRef<ServiceGroup>()
  const days = shallowRef<VisitDay[]>([])
  const state = reactive({
    childId,
    /** the services of the chosen kind, and the chosen one */
    items: [] as Item[],
    choose_sku: undefined as Item | undefined,
    isChoosingItem: false,
    date: '',
    week: '',
    time: '',
    phone: '',
    address: '',
    note: '',
  })
  const merchants = useMerchants(() => String(state.choose_sku?.id ?? ''))

  async function loadGroup(): Promise<void> {
    const groups = await askList<ServiceGroup>('housekeep/spu_list')
    group.value = groups?.find(({ id }) => String(id) === fatherId)
  }
  void loadGroup()
  loadOnShow(
    () => askList<VisitDay>('housekeep/reserve_time'),
    (found) => (days.value = found),
  )
  let turn = 0
  /** the kind whose services are listed */
  let listed = childId
  void getSku()

  /** Asks for the items of the chosen service. */
  async function getSku(): Promise<void> {
    const own = ++turn
    const items = await askList<Item>('housekeep/sku_list', { spu_id: state.childId })
    if (own !== turn) return
    if (!items) {
      state.childId = listed
      return
    }
    listed = state.childId
    Object.assign(state, { items, choose_sku: items[0], isChoosingItem: true })
  }

  /** Opens the list of services; what hasn't come is asked for again. */
  function chooseItem(): void {
    if (!group.value) void loadGroup()
    if (state.items.length) state.isChoosingItem = true
    else void getSku()
  }

  function choose(id: string | number): void {
    state.childId = String(id)
    void getSku()
  }

  /** The sheet with the services has closed: its choice needs new prices. */
  function empty(): void {
    state.isChoosingItem = false
    if (state.choose_sku) void merchants.refresh()
  }

  function timeRanges(day: VisitDay): void {
    const [time = ''] = Object.values(day.time)
    Object.assign(state, { date: day.date, week: day.week, time })
  }

  const { fulfil, follow, isGone } = useWish({ send: sendOrder, look: findSent })
  const { isBusy, once } = useBusy()
  const submit = once(async () => {
    if (!state.address) return tell('请填写完整')
    const { position, longitude, latitude, check_pre_list, price } = merchants
    const place = position.value === located ? '' : position.value
    const values = {
      ...signed('username'),
      merchant_id: 1,
      sku_id: state.choose_sku?.id ?? '',
      mobile: state.phone,
      address: place + state.address,
      longitude: longitude.value,
      latitude: latitude.value,
      poi_set: check_pre_list.value.map(({ poi_id }) => poi_id).join(','),
      remark: state.note,
      reserve_time: state.date + state.week + state.time,
      range_price: price.value.replace('-', '~'),
    }
    const item = state.choose_sku?.spu_title ?? ''
    const outcome = await fulfil({ values, item, date: state.date })
    if (!outcome) return
    if ('id' in outcome) {
      const orderId = outcome.id
      const next = () => open('/pages/HomeServiceOrderShow/HomeServiceOrderShow', { orderId })
      return follow(next, '下单成功，可在到家服务的订单中查看')
    }
    const { message } = outcome.refusal
    if (message && !isGone.value) await tell(message)
  })

  const visit = computed(() =>
    state.date ? `${state.date} ${state.time}（${state.week}）上门` : '请选择时间',
  )

  return {
    ...toRefs(state),
    fatherId,
    group,
    days,
    merchants,
    visit,
    isBusy,
    choose,
    chooseItem,
    empty,
    timeRanges,
    submit,
  }
}
