/*
 * Sets up a pickup paid in coins. Opening and booking are reported and counted; in between, the
 * coupon's item id goes into the order, and the reward options preset the weight band. The price
 * shown is worked out anew when the region or address of the form changes.
 */
import { computed } from 'vue'
import { report } from '@/common/api'
import {
  countOpening,
  countOrder,
  reportOrder,
  useRewardOptions,
  usualValues,
} from '@/common/pickup/campaign'
import { useAntForest } from '@/common/pickup/useAntForest'
import { useDoubleCoupon } from '@/common/pickup/useDoubleCoupon'
import { useFirstBonus } from '@/common/pickup/useFirstBonus'
import { usePickupForm } from '@/common/pickup/usePickupForm'
import { keepInviter, readScene } from '@/common/scene'
import { globalState } from '@/common/state'
import { who } from '@/common/who'
import { usePage } from '@/platform/page'

const coinsPerYuan = 40

/** A pickup that is paid in coins. */
export function useHuanqianYuyue() {
  const query = readScene(usePage().query)
  keepInviter(query)
  report('global_clothes_open')
  countOpening('credit_browse', 'credit_browse_new_user_unique', 'credit_browse_unique')

  const { checked, antForest } = useAntForest()
  const { doubleData, couponClock } = useDoubleCoupon()
  const { skin, presetBand } = useRewardOptions(() => ({
    ...who('username', 'app'),
    channel: globalState.channelId,
    type: 'credit',
  }))

  const form = usePickupForm({
    // Later keys win: formid and fixed_type replace what usualValues may hold for them. Without a
    // coupon its field is ''.
    order: () => ({
      ...usualValues(),
      formid: undefined,
      fixed_type: 'fixed_credit',
      credit_double_coupon: doubleData.value?.itemid ?? '',
    }),
    onBooked(id) {
      reportOrder(id, query.point_channel)
      const own = ['credit_order', 'credit_new_user_order', 'credit_finish', 'credit_first_finish']
      countOrder(id, query.point_channel, ...own)
    },
    success: () => ({ yyType: 'fixed_credit', checked: String(checked.value) }),
  })
  presetBand(form)

  /** What a kilogram brings: in the region of the address, or at the best where there is none. */
  const price = computed(() => {
    const coins = form.region?.welfare?.lnb
    // No region yet, or a welfare without coins: no price rather than one of 0.00.
    if (!coins) return undefined
    // 60 coins give 60 / 40 = 1.50 yuan. isHighest is true as long as no address is chosen.
    return { isHighest: !form.address, coins, yuan: (Number(coins) / coinsPerYuan).toFixed(2) }
  })

  return { form, skin, checked, antForest, price, ...useFirstBonus(), doubleData, couponClock }
}
