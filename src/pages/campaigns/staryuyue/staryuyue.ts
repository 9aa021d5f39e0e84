import { ref } from 'vue'
import type { Address } from '@rules/address'
import { useLoginOnce } from '@/common/account/useLoginOnce'
import { askService } from '@/common/askService'
import { useTeam } from '@/common/charity/teams'
import { countOpening, countOrder } from '@/common/pickup/campaign'
import {
  type Check,
  needsAddress,
  needsAgreement,
  needsDay,
  needsPlainNote,
  needsShortNote,
  needsWindow,
} from '@/common/pickup/formChecks'
import { useAntForest } from '@/common/pickup/useAntForest'
import { usePickupForm } from '@/common/pickup/usePickupForm'
import { post } from '@/common/request'
import { globalState } from '@/common/state'
import { tell } from '@/platform/dialogs'
import { usePage } from '@/platform/page'

/** One message for a day and a window that are missing. */
const needsTime: Check = (draft, now) =>
  needsDay(draft, now) || needsWindow(draft, now) ? '请选择上门日期和时间段，谢谢！' : undefined

/** Asks whether couriers come so far: nothing when the service doesn't say, but why. */
export async function isInReach(address: Address): Promise<boolean | undefined> {
  const { province, city, district: county, address: street } = address
  const reply = await askService<{ responseParam?: { deptInfoList?: { isInside?: unknown } } }>(
    'deptaddress/networkquery',
    { province, city, county, address: street },
    { send: post, refusal: false },
  )
  if (!reply.ok && reply.message) await tell(reply.message)
  const isInside = reply.data?.responseParam?.deptInfoList?.isInside
  return reply.ok && isInside !== undefined ? String(isInside) === '0' : undefined
}

/** A pickup of clothes that counts for a team of the island. */
export function useStaryuyue() {
  const { channelId, id = '', point_channel: point } = usePage().query
  const channel = channelId || globalState.channelId
  countOpening('star_clothes_click', 'star_clothes_click_unique')
  useLoginOnce()

  const { checked, antForest } = useAntForest()
  /** whether the address lies too far away */
  const isTooFar = ref(false)

  const form = usePickupForm({
    checks: [
      needsAddress('您还没有选择地址!'),
      needsPlainNote,
      needsAgreement,
      needsTime,
      needsShortNote,
    ],
    async inquire(address) {
      const isServed = await isInReach(address)
      isTooFar.value = isServed === false
      return Boolean(isServed)
    },
    order: () => ({ fixed_type: 'fixed_star', channel }),
    onBooked: (order) => countOrder(order, point, 'ymd_clothes_order', 'ymd_clothes_finish'),
    success: () => ({ channelId: channel, yyType: 'fixed_star' }),
    waitsAfterRefusal: true,
  })
  form.scaleflag = 1

  return { form, checked, antForest, isTooFar, ...useTeam(id) }
}
