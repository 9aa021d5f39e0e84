/*
 * Sets up a pickup whose reward goes to a good cause. The reward options bring the projects;
 * gyDatas lists those on offer, project is the one shown, and yyType derives from it what the
 * order and the next page use. Thus a choice that the server doesn't offer isn't booked while
 * another project is there.
 */
import { computed, ref } from 'vue'
import type { RewardKind } from '@rules/orders'
import { charities, type Charity, type CharityCounts, rewardValues } from '@rules/rewards'
import { report } from '@/common/api'
import {
  countOpening,
  countOrder,
  reportOrder,
  type RewardOptions,
  useRewardOptions,
  usualValues,
} from '@/common/pickup/campaign'
import { useAntForest } from '@/common/pickup/useAntForest'
import { usePickupForm } from '@/common/pickup/usePickupForm'
import { keepInviter, readScene } from '@/common/scene'
import { globalState } from '@/common/state'
import { who } from '@/common/who'
import { usePage } from '@/platform/page'

interface Projects extends RewardOptions, CharityCounts {
  equity_project?: Partial<
    Record<Charity['project'], { image: string; title: string; subtitle: string }>
  >
  /** grams of pet food for a kilogram of clothes */
  dog_ratio?: number | string
}

/** A pickup whose reward goes to one of four good causes. */
export function useHuanaixinYuyue() {
  const query = readScene(usePage().query)
  keepInviter(query)
  report('global_clothes_open')
  countOpening('gongyi_browse', 'gongyi_browse_new_user_unique', 'gongyi_browse_unique')

  const { checked, antForest } = useAntForest()
  const { options, skin, presetBand } = useRewardOptions<Projects>(() => ({
    ...who('username', 'app'),
    channel: globalState.channelId,
    type: 'gongyi',
  }))

  const chosen = ref<RewardKind>('fixed_crowd')
  const gyDatas = computed(() =>
    charities.flatMap(({ kind, project, counter }) => {
      const found = options.value?.equity_project?.[project]
      // A cause without a project drops out, and the others keep the order of charities. A counter
      // that is missing or no number counts as 0.
      return found ? [{ type: kind, ...found, count: Number(options.value?.[counter]) || 0 }] : []
    }),
  )
  const project = computed(
    () => gyDatas.value.find(({ type }) => type === chosen.value) ?? gyDatas.value[0],
  )
  /** what the pickup is booked for: always the project in sight */
  const yyType = computed({
    // Before the projects have come, or if there are none, the choice itself counts. Setting a
    // kind without a project changes chosen, yet reading gives the first project.
    get: () => project.value?.type ?? chosen.value,
    set: (kind) => (chosen.value = kind),
  })

  const form = usePickupForm({
    order: () => ({
      ...rewardValues(yyType.value),
      ...usualValues(),
    }),
    onBooked(id) {
      reportOrder(id, query.point_channel)
      const own = ['gongyi_order', 'gongyi_new_user_order', 'gongyi_finish', 'gongyi_first_finish']
      countOrder(id, query.point_channel, ...own)
    },
    // dog_ratio goes along for fixed_animal alone, as text, or as '' where it hasn't come.
    success: () => ({
      yyType: yyType.value,
      checked: String(checked.value),
      ...(yyType.value === 'fixed_animal' && { zlWeight: String(options.value?.dog_ratio ?? '') }),
    }),
  })
  presetBand(form)

  return { form, skin, checked, antForest, yyType, gyDatas, project }
}

/** How many took part, in tens of thousands; all but the students' cause had 200,000 before. */
export function inTenThousands({ type, count }: { type: RewardKind; count: number }): string {
  // 50,000 people give 5.00 for fixed_crowd and 5 + 20 = 25.00 for the other causes.
  return (count / 10_000 + (type === 'fixed_crowd' ? 0 : 20)).toFixed(2)
}
