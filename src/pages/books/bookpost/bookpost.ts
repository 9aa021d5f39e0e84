import { ref } from 'vue'
import { bookTiers } from '@rules/weights'
import { bookRegion, needsBookRegion } from '@/common/books/bookForm'
import { tierReward } from '@/common/books/tiers'
import { check, needsAddress, needsDay, needsShortNote } from '@/common/pickup/formChecks'
import { pickupMode } from '@/common/pickup/region'
import { usePickupForm } from '@/common/pickup/usePickupForm'
import { useReach } from '@/common/pickup/useReach'
import { usePage } from '@/platform/page'

/** Takes the address for a number of books that was chosen before, and books their pickup for coins. */
export function useBookpost() {
  const { text = '', cardId = '', doubleShow, doublePrice } = usePage().query
  /** by how much the coupon multiplies the coins, while it counts */
  const times = doubleShow === 'true' ? Number(doublePrice) : undefined
  const { isTooFar, needsReach } = useReach()

  const form = usePickupForm({
    region: bookRegion,
    mode: (region) => (pickupMode(region) === 'slots' ? 'slots' : 'days'),
    suggestsNoTime: true,
    bands: bookTiers,
    checks: [
      needsAddress('您还没有选择地址！'),
      needsReach,
      needsBookRegion,
      check(({ scaleflag }) => !scaleflag, '请选择重量'),
      needsDay,
      check(({ xy }) => !xy, '预约前请先仔细阅读并同意《青鹭鸟用户书籍回收协议》！'),
      needsShortNote,
    ],
    order: () => ({
      sign_type: undefined,
      version: 2,
      type: 'book',
      // who chose a day alone is called before
      ...(!form.pickup?.brandtime && { brandtime: '08:00', brandendtime: '18:30' }),
      credit_double_coupon: cardId,
      brandexpress: undefined,
      channel: undefined,
    }),
    onBooked: () => {},
    successPage: '/pages/bookqr/bookqr',
    success: () => ({ coins: String(tierReward(scale(), times ?? 1).coins) }),
    waitsAfterRefusal: true,
  })
  form.scaleflag = bookTiers.findIndex((tier) => tier.text === text) + 1

  /** the chosen number of books */
  const scale = () => bookTiers[form.scaleflag - 1]?.text ?? ''

  const isChanging = ref(false)
  /** a number that was chosen here, which the sheet marks */
  const changed = ref('')
  function change(tier: string): void {
    changed.value = tier
    form.scaleflag = bookTiers.findIndex((one) => one.text === tier) + 1
    isChanging.value = false
  }

  return { form, scale, times, isTooFar, isChanging, changed, change }
}
