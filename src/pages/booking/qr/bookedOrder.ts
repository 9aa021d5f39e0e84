import { computed, ref } from 'vue'
import { isCode, isOn } from '@rules/codes'
import type { OrderDetail } from '@rules/orderRecord'
import { charities } from '@rules/rewards'
import { askPart, askService } from '@/common/askService'
import { readObject } from '@/common/readAnswer'
import { globalState } from '@/common/state'
import { useAnswer } from '@/common/useAnswer'
import { useOwnAnswer } from '@/common/useOwnAnswer'
import { user } from '@/common/user'
import { signed } from '@/common/who'
import type { Query } from '@/platform/pages'
import type { BookedOrder, Renewal } from './estimate'

type Flags = Partial<
  Pick<OrderDetail, 'credit_coupon_status' | 'first_order_status' | 'fixed_type'>
>

/** A brand's campaign pays a price of its own. Other channels have an empty list here. */
interface Rewards {
  app_brand_setting?: { type?: string; equity_xj_price?: number | string }
}

/** The order as its booking form tells it, and what the service adds to that. */
export function useBookedOrder(query: Partial<Query>, channel: string) {
  const { id = '', scale = '', zlType, zlWeight } = query
  /** the kind of reward, as the form or the user said last */
  const yyType = ref(query.yyType ?? '')
  // a booking page that opens later may ask for the prices of another region
  const { qyPrice } = globalState

  /** whether the order earns more coins than usual, and whether its cash was given away */
  const flags = useAnswer<Flags>(() =>
    askService(
      'brand/orderinfo',
      { ...signed(), id, version: 2 },
      { refusal: false, byData: true },
    ),
  )
  /** the new thing that an old-for-new order brings */
  const gift = useAnswer<{ renew?: Renewal; special_status?: string | number }>(() =>
    askService(
      'promotionrenew/show',
      { ...signed(), channel, brandorderid: id },
      { loading: '加载中', refusal: false },
    ),
  )
  const rewards = useOwnAnswer(() => {
    const request = { ...signed('username'), type: 'fufei', app: globalState.app, channel }
    return askPart<Rewards>('promotion/fixed_count', request)
  })

  const isCash = computed(() => yyType.value === 'fixed_fufei')
  const isAsked = computed(() => Boolean(flags.answer.value || flags.refusal.value))
  /** whether nothing can change the price any more; a guest's order is known to nobody */
  const isPriced = computed(() => {
    const isBrandKnown = Boolean(rewards.answer.value || rewards.refusal.value)
    return !user.value || (isAsked.value && (isBrandKnown || !isCash.value))
  })

  const order = computed<BookedOrder>(() => {
    const { credit_coupon_status, first_order_status, fixed_type } = flags.answer.value ?? {}
    const { renew, special_status } = gift.answer.value ?? {}
    const brand = rewards.answer.value?.app_brand_setting
    // after a reload the page's address still says cash
    const charity = charities.find(({ kind }) => kind === fixed_type)
    return {
      id,
      yyType: charity?.kind ?? yyType.value,
      scale,
      isPriced: isPriced.value,
      zlType: zlType || '狗粮',
      zlWeight: Number(zlWeight) || 25,
      doubleShow: isCode(credit_coupon_status, 1),
      first_order: isCode(first_order_status, 1),
      qyPrice,
      brand_setting: brand?.type === 'fufei' ? brand.equity_xj_price : '',
      renew: readObject(renew),
      special_status: isOn(special_status),
    }
  })

  return { order, yyType, isAsked, getMain: flags.load, getQy: rewards.load }
}
