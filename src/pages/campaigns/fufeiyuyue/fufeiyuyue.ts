/*
 * Sets up a pickup paid in cash. Opening it is reported and counted at once; the reward options
 * bring a skin and a way to preset the weight band of the form. When a booking succeeds, its id is
 * reported and counted, and the next page gets the kind and ent.
 */
import { report } from '@/common/api'
import {
  countOpening,
  countOrder,
  outsideId,
  reportOrder,
  useRewardOptions,
} from '@/common/pickup/campaign'
import {
  needsAddress,
  needsDay,
  needsPlainNote,
  needsShortNote,
  needsWeight,
  needsWindow,
} from '@/common/pickup/formChecks'
import { courierOf } from '@/common/pickup/region'
import { useAntForest } from '@/common/pickup/useAntForest'
import { useMedalHint } from '@/common/pickup/useMedalHint'
import { usePickupForm } from '@/common/pickup/usePickupForm'
import { readScene } from '@/common/scene'
import { globalState } from '@/common/state'
import { who } from '@/common/who'
import { usePage } from '@/platform/page'

/** A pickup that is paid in cash by its weight. */
export function useFufeiyuyue() {
  const query = readScene(usePage().query)
  report('global_clothes_open')
  countOpening('fufei_browse', 'fufei_browse_new_user_unique', 'fufei_browse_unique')

  const { checked, antForest } = useAntForest()
  const { skin, presetBand } = useRewardOptions(() => ({
    ...who('username', 'app'),
    channel: globalState.channelId,
    type: 'fufei',
  }))

  const form = usePickupForm({
    checks: [
      needsPlainNote,
      needsWeight,
      needsDay,
      needsWindow,
      needsShortNote,
      needsAddress('请选择地址！'),
    ],
    order() {
      // Without a skin or a price the field is left out of the order; a price of 0 is still sent,
      // because just undefined is ruled out.
      const price = skin.value?.equity_xj_price
      return {
        fixed_type: 'fixed_fufei',
        formid: '',
        brandexpress: courierOf(form.region),
        outuid: outsideId(),
        ...(skin.value && price !== undefined && { equity_xj_price: price }),
      }
    },
    onBooked(id) {
      reportOrder(id, query.point_channel)
      const own = ['fufei_order', 'fufei_new_user_order', 'fufei_finish', 'fufei_first_finish']
      countOrder(id, query.point_channel, ...own)
    },
    // ent is handed on as it came, or as '' where the query has none.
    success: () => ({ yyType: 'fixed_fufei', ent: query.ent ?? '' }),
    gifts: { showfree: 0 },
  })
  // Has to come after usePickupForm, as it takes the finished form to preset its band.
  presetBand(form)

  return { form, skin, checked, antForest, ...useMedalHint() }
}
