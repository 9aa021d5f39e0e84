import { computed, reactive, toRefs, watch } from 'vue'
import { type Code, isCode } from '@rules/codes'
import { serviceStatus } from '@rules/homeServices'
import type { Values } from '@rules/signature'
import { askList, askService, showRefusal } from '@/common/askService'
import { open } from '@/common/routes'
import { type ServiceOrder, useServiceGroups } from '@/common/trade/homeServices'
import { useBusy } from '@/common/useBusy'
import { useFreshAnswer } from '@/common/useFreshAnswer'
import { usePagedList } from '@/common/usePagedList'
import { type Entry, toEntry, useWish } from '@/common/useWish'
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
  time?: Record<string, string>
}

interface Order {
  values: Values
  /** the service by its name, and the day of the visit */
  item: string
  date: string
}

async function sendOrder({ values }: Order) {
  const options = { loading: '正在下单', refusal: false } as const
  const { data: id, ...reply } = await askService<Code>('housekeep/make_order', values, options)
  return { ...reply, data: { id } }
}

/** The user's orders that may be this one. */
async function findSent({ values, item, date }: Order): Promise<Entry[] | undefined> {
  const { username, address, mobile } = values
  const request = { page: 1, username, status: '0' }
  const orders = await askList<ServiceOrder>('housekeep/order_list', request)
  const wanted = [address, mobile, item].join('\n')
  return orders
    ?.filter(
      (order) =>
        [order.address, order.mobile, order.sku_title].join('\n') === wanted &&
        String(order.reserve_date).includes(date),
    )
    .map(({ out_trade_no, order_status }) =>
      toEntry(out_trade_no, isCode(order_status, serviceStatus.cancelled)),
    )
}

/** Orders a service for the home from the merchants around. */
export function useHomeServicePlaceOrder() {
  const { query } = usePage()
  const { fatherId = '', childId = '' } = query

  const catalogue = useServiceGroups()
  const group = computed(() => catalogue.groups.value.find(({ id }) => String(id) === fatherId))
  const days = useFreshAnswer(() => askList<VisitDay>('housekeep/reserve_time'))
  const state = reactive({
    childId,
    choose_sku: undefined as Item | undefined,
    /** the sheet with the services is open from the start, and after each change of their kind */
    isChoosingItem: true,
    date: '',
    week: '',
    time: '',
    phone: '',
    address: '',
    note: '',
  })
  const merchants = useMerchants(() => String(state.choose_sku?.id ?? ''))

  /** the services of the chosen kind: the first is taken until the user takes another */
  const items = usePagedList(() => askList<Item>('housekeep/sku_list', { spu_id: state.childId }), {
    pageSize: Infinity,
  })
  watch(
    items.items,
    ([first]) => {
      state.choose_sku = first
      // a sheet that was closed before they came has asked for no prices yet
      if (first && !state.isChoosingItem) empty()
    },
    { flush: 'sync' },
  )
  void items.more()

  function choose(id: string | number): void {
    Object.assign(state, { childId: String(id), isChoosingItem: true })
    void items.restart()
  }

  /** The sheet with the services has closed: its choice needs new prices. */
  function empty(): void {
    state.isChoosingItem = false
    if (state.choose_sku) void merchants.refresh()
  }

  function timeRanges(day: VisitDay): void {
    const [time = ''] = Object.values(day.time ?? {})
    Object.assign(state, { date: day.date, week: day.week, time })
  }

  const show = (orderId: string) =>
    open('/pages/HomeServiceOrderShow/HomeServiceOrderShow', { orderId })
  const { fulfil, follow } = useWish({
    send: sendOrder,
    look: findSent,
    describe: ({ item, date, values }) => `预约（${item}，${date}，${values.address}）`,
    more: {
      another: '再约一单',
      show,
    },
  })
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
      return follow(() => show(outcome.id), '下单成功，可在到家服务的订单中查看')
    }
    // the chosen window may have begun meanwhile
    void days.load()
    await showRefusal(outcome.refusal)
  })

  const visit = computed(() =>
    state.date ? `${state.date} ${state.time}（${state.week}）上门` : '请选择时间',
  )

  return {
    ...toRefs(state),
    fatherId,
    catalogue,
    group,
    days,
    items,
    merchants,
    visit,
    isBusy,
    choose,
    empty,
    timeRanges,
    submit,
  }
}
