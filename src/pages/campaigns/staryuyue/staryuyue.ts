/*
 * Sets up a clothes pickup booked for a team, together with that team's data and the ant forest
 * choice. The address of the page gives the team's id and the channel; without a channel the one
 * in globalState serves. The form gets its checks, order and success data from here, and both the
 * opening and the booking are counted.
 */
import { useLoginOnce } from '@/common/account/useLoginOnce'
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
import { useReach } from '@/common/pickup/useReach'
import { globalState } from '@/common/state'
import { user } from '@/common/user'
import { usePage } from '@/platform/page'

/** One message for a day and a window that are missing. */
const needsTime: Check = (draft, now) =>
  needsDay(draft, now) || needsWindow(draft, now) ? '请选择上门日期和时间段，谢谢！' : undefined

/** A pickup of clothes that counts for a team of the island. */
export function useStaryuyue() {
  const { channelId, id = '', point_channel: point } = usePage().query
  const channel = channelId || globalState.channelId
  countOpening('star_clothes_click', 'star_clothes_click_unique')
  useLoginOnce()

  const { checked, antForest } = useAntForest()
  const { isTooFar, needsReach } = useReach()

  const form = usePickupForm({
    // The region depends on the user, not on an address, so it is there before an address has been
    // chosen.
    region: () => (user.value ? { type: 'clothes' } : undefined),
    checks: [
      needsAddress('您还没有选择地址!'),
      needsReach,
      needsPlainNote,
      needsAgreement,
      needsTime,
      needsShortNote,
    ],
    order: () => ({ fixed_type: 'fixed_star', channel }),
    onBooked: (order) => countOrder(order, point, 'ymd_clothes_order', 'ymd_clothes_finish'),
    success: () => ({ channelId: channel, yyType: 'fixed_star' }),
    waitsAfterRefusal: true,
  })
  // No bands are handed to the form, so its weight class is set here from the start.
  form.scaleflag = 1

  return { form, checked, antForest, isTooFar, ...useTeam(id) }
}
