/*
 * Ties an activity to the form for a pickup. The channel decides which activity is loaded, and
 * what the answer says of it decides whether an order also describes a free new thing. The form
 * calls back into this code twice: order adds fields to the request before it is sent, and
 * onBooked reports the booking and, for a free thing, asks for its address before the form goes
 * on.
 */
import { computed, watch } from 'vue'
import { isCode, isOn, type UnreadList } from '@rules/codes'
import { pointReport } from '@/common/api'
import { askService } from '@/common/askService'
import { useAntForest } from '@/common/pickup/useAntForest'
import { checksWithoutAddress } from '@/common/pickup/formChecks'
import { courierOf } from '@/common/pickup/region'
import { nowhere } from '@/common/pickup/usePickupAddress'
import { usePickupForm } from '@/common/pickup/usePickupForm'
import { readObject } from '@/common/readAnswer'
import { globalState } from '@/common/state'
import { useAnswer } from '@/common/useAnswer'
import { signed } from '@/common/who'
import { useGiftAddress } from '@/components/pickup/gift-address/gift-address'
import { showToast } from '@/platform/dialogs'
import { usePage } from '@/platform/page'

/** An old-for-new activity, as the operator dresses it. */
interface Renewal {
  colour: string
  bgcolor: string
  head_thumb: string
  thumb: UnreadList<string>
  /** the text of the button */
  content: string
  /** "1": the new thing comes free with the pickup */
  is_free: string | number
  /** the id of the new thing */
  mid: string
  /** the kilograms that it takes */
  weight: number | string
}

interface Activity {
  /** 0: the activity follows in `renew` */
  renew_status: number | string
  /** 0: it has ended */
  status: number | string
  /**
   * The service may send an empty list here instead of an object; readObject makes undefined of
   * it.
   */
  renew?: Renewal
}

export function useNewyuyue() {
  const { query, setTitleBar } = usePage()
  // An empty channelId in the query also falls back to the global one, because of || instead of
  // ??.
  const channel = query.channelId || globalState.channelId
  reportOpening()

  /** without the activity a booking would bring nothing new */
  const { answer, ...asked } = useAnswer<Activity>(() =>
    askService('promotionrenew/show', { ...signed(), channel }, { refusal: false }),
  )
  const isDescribed = computed(() => isCode(answer.value?.renew_status, 0))
  const renew = computed(() => (isDescribed.value ? readObject(answer.value?.renew) : undefined))
  // Two ways to have ended: status 0, or an activity that is announced but not there. With
  // renew_status 0, status 1 and an empty renew it is the second.
  const hasEnded = computed(
    () => isCode(answer.value?.status, 0) || (isDescribed.value && !renew.value),
  )
  const isFree = computed(() => isOn(renew.value?.is_free))
  watch(renew, (activity) => {
    if (activity) setTitleBar({ background: activity.colour, color: 'white' })
  })

  const { checked } = useAntForest()
  const confirmation = useGiftAddress()

  const form = usePickupForm({
    region: (address) => (address ? { type: 'book' } : undefined),
    // It reads form, which is assigned only when usePickupForm has returned. So it has to stay a
    // function that runs at the submit; reading form.region during the setup would throw.
    order: () => ({
      brandexpress: courierOf(form.region),
      channel,
      ...(isFree.value && describeGift()),
    }),
    async onBooked(id, { contact }) {
      reportBooking(id, query.point_channel)
      // Where the thing is not free, the form goes straight on to its success page.
      if (!isFree.value) return
      showToast('预约成功')
      // Leaves the toast two seconds before the question covers the page.
      await new Promise((resolve) => setTimeout(resolve, 2000))
      await confirmation.ask(id, contact)
    },
    success: () => ({ channelId: channel, newtype: '1', yyType: 'fixed_renew' }),
    waitsAfterRefusal: true,
    checks: checksWithoutAddress,
    gifts: { pagesize: 20 },
  })
  form.scaleflag = 1

  /** The new thing goes to the pickup's address, unless the user then names another. */
  function describeGift() {
    // Runs only behind isFree, which is read from renew, so renew is there. Without an address
    // nowhere fills in, and fixed_address becomes an empty text.
    const { truename, mobile, province, city, district, address } = form.address ?? nowhere
    return {
      fixed_type: 'fixed_renew',
      fixed_content: renew.value!.mid,
      fixed_truename: truename,
      fixed_mobile: mobile,
      fixed_address: province + city + district + address,
    }
  }

  return { answer, renew, hasEnded, ...asked, checked, form, confirmation }
}

function reportOpening(): void {
  const names = [
    'global_clothes_open',
    'global_clothes_user_unique',
    'global_clothes_new_user_unique',
    'renew_clothes_click',
    'renew_clothes_click_unique',
    'global_user',
    'global_user_unique',
    'global_new_user_unique',
    'renew_browse_new_user_unique',
  ]
  pointReport(names.join(','))
}

/**
 * The point of the channel is reported twice, once for the order and once for its end: shop_order
 * would give shop_order and shop_finish. A query without a point leaves both empty.
 */
function reportBooking(id: string, point = ''): void {
  const names = [
    'global_clothes_order,global_clothes_new_user_order,global_clothes_new_user_order_cancel',
    'renew_order,renew_new_user_order,renew_finish,renew_first_finish,global_clothes_finish',
    point,
    point.replace('order', 'finish'),
  ]
  pointReport(names.join(','), id)
}
