import { reactive } from 'vue'
import { askPart, askService } from '@/common/askService'
import { globalState } from '@/common/state'
import { signed } from '@/common/who'
import type { Query } from '@/platform/pages'
import type { BookedOrder, Renewal } from './estimate'

/** The order as its booking form tells it, and what the service adds to that. */
export function useBookedOrder(query: Partial<Query>, channel: string) {
  const { id = '', yyType = '', scale = '', zlType, zlWeight } = query
  const order = reactive<BookedOrder>({
    id,
    yyType,
    scale,
    zlType: zlType || '狗粮',
    zlWeight: Number(zlWeight) || 25,
    doubleShow: false,
    first_order: false,
    // a booking page that opens later may ask for the prices of another region
    qyPrice: globalState.qyPrice,
    brand_setting: '',
    renew: undefined,
    special_status: false,
  })

  void getMain()
  void gift()

  /** Whether the order earns more coins than usual. */
  async function getMain(): Promise<void> {
    const request = { ...signed(), id, version: 2 }
    const { data: flags } = await askService<Record<string, unknown>>('brand/orderinfo', request, {
      refusal: false,
    })
    if (!flags) return
    order.doubleShow = Number(flags.credit_coupon_status) === 1
    order.first_order = Number(flags.first_order_status) === 1
  }

  /** The new thing that an old-for-new order brings. */
  async function gift(): Promise<void> {
    const activity = await askPart<{ renew?: Renewal; special_status?: unknown }>(
      'promotionrenew/show',
      { ...signed(), channel, brandorderid: id },
      { loading: '加载中', refusal: false },
    )
    order.renew = activity?.renew
    order.special_status = Boolean(Number(activity?.special_status))
  }

  return { order, getMain }
}
