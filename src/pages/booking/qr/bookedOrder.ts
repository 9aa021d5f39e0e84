import { reactive, ref } from 'vue'
import { isCode } from '@rules/codes'
import type { OrderDetail } from '@rules/orderRecord'
import { charities } from '@rules/rewards'
import { askPart, askService } from '@/common/askService'
import { globalState } from '@/common/state'
import { signed } from '@/common/who'
import type { Query } from '@/platform/pages'
import type { BookedOrder, Renewal } from './estimate'

type Flags = Partial<
  Pick<OrderDetail, 'credit_coupon_status' | 'first_order_status' | 'fixed_type'>
>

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

  /** whether the service has told what it knows of the order, or doesn't answer */
  const isAsked = ref(false)

  void getMain().then(() => (isAsked.value = true))
  void gift()

  /** Whether the order earns more coins than usual, and whether its cash was given away. */
  async function getMain(): Promise<void> {
    const request = { ...signed(), id, version: 2 }
    const { data: flags } = await askService<Flags>('brand/orderinfo', request, {
      refusal: false,
    })
    if (!flags) return
    order.doubleShow = isCode(flags.credit_coupon_status, 1)
    order.first_order = isCode(flags.first_order_status, 1)
    // after a reload the page's address still says cash
    const charity = charities.find(({ kind }) => kind === flags.fixed_type)
    if (charity && order.yyType === 'fixed_fufei') order.yyType = charity.kind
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

  return { order, isAsked, getMain }
}
