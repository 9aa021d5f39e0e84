/*
 * Puts together a pickup form whose reward the user picks, and reports its opening and its
 * booking. The composables called first give the coupon, the first-order data and the reward
 * state; the form's callbacks read these refs when they are called, so an order carries what is
 * chosen at that moment. After a booking, the chosen kind comes back through the success values,
 * from which the report takes it. The list of reviews loads on the side and holds nothing up.
 */
import { computed, shallowRef, watch } from 'vue'
import { rewardValues } from '@rules/rewards'
import type { RewardKind } from '@rules/orders'
import { askList } from '@/common/askService'
import { usualValues } from '@/common/pickup/campaign'
import { useAntForest } from '@/common/pickup/useAntForest'
import { useDoubleCoupon } from '@/common/pickup/useDoubleCoupon'
import { useFirstOrder } from '@/common/pickup/useFirstOrder'
import { useMedalHint } from '@/common/pickup/useMedalHint'
import { usePickupForm } from '@/common/pickup/usePickupForm'
import { keepInviter, readScene } from '@/common/scene'
import { user } from '@/common/user'
import { signed } from '@/common/who'
import { usePage } from '@/platform/page'
import { reportBooking, reportOpening } from './reports'
import { useRewards } from './rewards'

interface Review {
  avatar: string
  passport: string
  weight: string
  content: string
}

export function useYuyue() {
  const query = readScene(usePage().query)
  keepInviter(query)
  reportOpening()

  const { checked, antForest } = useAntForest()
  // first_card is taken out because the coupon depends on it; the return puts it back beside the
  // rest.
  const { first_card, ...firstOrder } = useFirstOrder()
  const { doubleData, couponClock } = useDoubleCoupon()
  /** the first order's extra coins leave no room for the coupon */
  const coupon = computed(() => (first_card.value === 1 ? null : doubleData.value))

  const rewards = useRewards(Boolean(query.mallType))
  const { yyType, isChosen, qyData } = rewards

  const form = usePickupForm({
    region: () => ({ username: user.value?.username ?? '', type: 'clothes' }),
    order: () => {
      // A coupon goes with the order just for coins (fixed_credit); for another reward, or when
      // first_card is 1, credit_double_coupon is ''.
      const usedCoupon = yyType.value === 'fixed_credit' ? coupon.value : null
      return {
        ...usualValues(),
        ...rewardValues(yyType.value),
        fixed_truename: '',
        fixed_mobile: '',
        fixed_address: '',
        credit_double_coupon: usedCoupon?.itemid ?? '',
      }
    },
    onBooked: (id, { success }) =>
      reportBooking(id, success.yyType as RewardKind, isChosen.value, query),
    success: () => ({
      yyType: yyType.value,
      checked: String(checked.value),
      ...(yyType.value === 'fixed_animal' && { zlWeight: String(qyData.value?.dog_ratio ?? '') }),
    }),
  })

  // the lightest band, unless the user was quicker
  watch(qyData, () => (form.scaleflag ||= 1))

  const evaluateList = shallowRef<Review[]>([])
  void getEvaluate()

  async function getEvaluate(): Promise<void> {
    // An answer without a list becomes an empty one, so evaluateList can be gone through without a
    // check.
    evaluateList.value = (await askList<Review>('brand/commentlist', signed('app'))) ?? []
  }

  return {
    ...rewards,
    ...firstOrder,
    first_card,
    coupon,
    couponClock,
    checked,
    antForest,
    form,
    evaluateList,
    ...useMedalHint(),
  }
}
