/*
 * Sets up a book pickup that counts for a team. The team comes from the id in the query, and the
 * channel from the query or the shared state; the order carries the channel, while the next page
 * gets the kind and zhengshu_template.
 */
import { bookBands } from '@rules/weights'
import { pointReport } from '@/common/api'
import { bookRegion, needsBookRegion } from '@/common/books/bookForm'
import { useTeam } from '@/common/charity/teams'
import { outsideId } from '@/common/pickup/campaign'
import {
  check,
  needsDay,
  needsPlainNote,
  needsShortNote,
  needsWindow,
} from '@/common/pickup/formChecks'
import { courierOf } from '@/common/pickup/region'
import { useAntForest } from '@/common/pickup/useAntForest'
import { usePickupForm } from '@/common/pickup/usePickupForm'
import { globalState } from '@/common/state'
import { usePage } from '@/platform/page'

/** A pickup of books that counts for a team of the island. */
export function useStarbookyuyue() {
  const { channelId, id = '', zhengshu_template = '' } = usePage().query
  // Fixed at opening: a later change of globalState.channelId doesn't reach the order. An empty
  // channelId in the query falls back as well.
  const channel = channelId || globalState.channelId
  const team = useTeam(id)
  pointReport('star_book_click,star_book_click_unique')

  const form = usePickupForm({
    region: bookRegion,
    bands: bookBands,
    checks: [
      needsPlainNote,
      needsDay,
      check(({ xy }) => !xy, '预约前请先仔细阅读并同意《青鹭鸟用户书籍回收协议》!'),
      needsBookRegion,
      needsWindow,
      needsShortNote,
    ],
    // The courier comes from form.region at the call, so this must not run before form is
    // assigned.
    order: () => ({
      version: 8,
      type: 'book',
      fixed_type: 'fixed_star',
      channel,
      brandexpress: courierOf(form.region),
      outuid: outsideId(),
      credit_double_coupon: '',
    }),
    onBooked: (order) => pointReport('ymd_book_order,ymd_book_finish', order),
    successPage: '/pages/bookqr/bookqr',
    success: () => ({ yyType: 'fixed_star', zhengshu_template }),
    gifts: false,
    waitsAfterRefusal: true,
  })
  form.scaleflag = 1

  return { form, ...team, ...useAntForest() }
}
