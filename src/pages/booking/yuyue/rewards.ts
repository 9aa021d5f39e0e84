import { ref, shallowRef } from 'vue'
import type { RewardKind } from '@rules/orders'
import { charities } from '@rules/rewards'
import { askPart } from '@/common/askService'
import { loadOnShow } from '@/common/loadOnShow'
import { signed } from '@/common/who'

/** How many users chose each reward, and what this one chose last. */
interface Rewards {
  credit?: number
  cash?: number
  zhenzhu?: number
  animal?: number
  sell?: number
  axzl?: number
  last_fixed_type?: string
  last_gy_type?: RewardKind
  /** grams of pet food per kilogram of clothes */
  dog_ratio?: number
}

/** What the pickup earns or gives: the user's last reward until another one is tapped. */
export function useRewards(wantsCoins: boolean) {
  const yyType = ref<RewardKind>('fixed_credit')
  const isChosen = ref(false)
  const qyData = shallowRef<Rewards>()

  loadOnShow(
    getQy,
    (rewards) => {
      qyData.value = rewards
      if (!isChosen.value) yyType.value = wantsCoins ? 'fixed_credit' : lastReward(rewards)
    },
    () => {
      qyData.value = undefined
      isChosen.value = false
      yyType.value = 'fixed_credit'
    },
  )

  function qySelect(kind: RewardKind): void {
    yyType.value = kind
    isChosen.value = true
  }

  return { yyType, isChosen, qyData, qySelect }
}

/** Asks what a pickup can bring. */
async function getQy(): Promise<Rewards | undefined> {
  return askPart('promotion/fixed_count', signed('username'))
}

function lastReward({ last_fixed_type, last_gy_type }: Rewards): RewardKind {
  if (last_fixed_type === 'fufei') return 'fixed_fufei'
  const isCharity = last_fixed_type === 'gongyi'
  const charity = charities.find(({ kind }) => isCharity && kind === last_gy_type)
  return charity?.kind ?? 'fixed_credit'
}
